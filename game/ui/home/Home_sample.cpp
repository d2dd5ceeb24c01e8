#include "game/ui/home/Home_sample.h"

#include "engine/assets/AssetStore.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/IGiftService.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/contracts/IOpenChestService.h"
#include "game/contracts/IOpenEggService.h"
#include "game/contracts/IProfilePictures.h"
#include "game/contracts/IPushNotificationService.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/contracts/IRewardedAdService.h"
#include "game/contracts/IRewardedAds.h"
#include "game/contracts/ScreenModels.h"
#include "game/data/BackendResults.h"
#include "game/data/GameDataManager.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MainMenuManager.h"
#include "game/ui/common/GameData_sample.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/home/HomeScreen/HomeScreenController.h"

namespace {
/// Answers all requests a moment later.
class SampleServices : public Owner,
                       public IOpenChestService,
                       public IOpenEggService,
                       public IPushNotificationService,
                       public IRewardedAdService,
                       public IRewardEventQueue {
 public:
  using Interfaces =
      Implements<IOpenChestService, IOpenEggService, IPushNotificationService, IRewardedAdService, IRewardEventQueue>;
  using EggResult = std::shared_ptr<const OpenEggResult>;

  Task<OpenChestReply> StartUnlockingChestAsync(std::shared_ptr<const ChestData>) override { return Opened(); }
  Task<OpenChestReply> AccelerateLockedChest(std::shared_ptr<const ChestData>, Vec3) override { return Opened(); }
  Task<OpenChestReply> OpenUnlockedChest(std::shared_ptr<const ChestData>, Vec3) override { return Opened(); }
  OpenChestProcessedResult ProcessChestContents(const OpenChestResult&, Vec3) override { return {}; }

  Task<EggResult> StartUnlockingEgg(std::shared_ptr<const EggData>) override { return Hatched(); }
  Task<EggResult> AccelerateLockedEgg(std::shared_ptr<const EggData>) override { return Hatched(); }
  Task<EggResult> OpenUnlockedEgg(std::shared_ptr<const EggData>) override { return Hatched(); }

  void AddChestNotification(std::string, DateTime) override {}
  void CancelChestNotification(const std::string&) override {}
  void AddAdChestNotification(DateTime) override {}
  void AddEggNotification(DateTime) override {}
  void AddDailyChestNotification(DateTime) override {}
  void AddSeasonEndNotification(DateTime) override {}
  void CancelAdChestNotification() override {}
  void CancelEggNotification() override {}
  void CancelDailyChestNotification() override {}
  void CancelSeasonEndNotification() override {}

  Task<> Initialize() override { return DoneTask(); }
  Task<bool> InitializationTask() const override { return DoneTask(true); }
  void LoadRewardedAd() override {}
  Task<RewardedAdResult> OpenAdChest(Vec3) override { return DoneTask(RewardedAdResult{RewardedAdResultCode::Skipped, {}}); }
  uint32_t GetAvailableAdChestsCount() override { return 2; }
  TimeSpan GetTimeLeftToGetAnotherChest() const override { return TimeSpan::Minutes(42); }

  void SetRewardEventListener(Ref<IRewardQueueListener>) override {}
  void ProcessPendingPlayerDataEvents() override {}
  int Pending(PlayerDataChangedEvent::DataType) const override { return 0; }
  void PushEvent(PlayerDataChangedEvent) override {}
  void RegisterProcessor(PlayerDataChangedEvent::DataType, Ref<IRewardFxProcessor>) override {}
  void UnregisterProcessor(PlayerDataChangedEvent::DataType) override {}

 private:
  Task<OpenChestReply> Opened() {
    co_await Seconds(0.4);
    OpenChestProcessedResult contents{240, 6, 0, std::make_shared<EggData>(), {{{"sample0", 12}}}, {}, {}};
    contents.Egg->Name = "Egg_Rare";
    contents.Egg->EggDef = Tables().EggDefs.Share(7);
    OpenChestReply reply;
    reply.result.emplace().success = true;
    reply.contents = std::make_shared<OpenChestProcessedResult>(contents);
    co_return reply;
  }
  Task<EggResult> Hatched() {
    co_await Seconds(0.4);
    auto result = std::make_shared<OpenEggResult>();
    result->success = true;
    result->Monster.emplace().ItemInstanceId = "sample5";
    co_return result;
  }
};

struct SampleAds : Owner, IRewardedAds {
  using Interfaces = Implements<IRewardedAds>;
  bool IsInitialized() const override { return true; }
  void Initialize() override {}
  bool IsReady() const override { return true; }
  void Load() override {}
  void Show() override {}
};

/// Only says that there is no opponent in a sample.
struct SampleHomeController : HomeScreenController {
  using Interfaces = Implements<HomeScreenController>;
  void GoToBattle() override { UISystem::ShowToast(GetLocalizedValue("search_opponent_mm_state")); }
  DESCRIBE(SampleHomeController, HomeScreenController)
};

std::shared_ptr<ChestData> Chest(int definition, const char* id, double unlockedHoursAgo) {
  auto chest = std::make_shared<ChestData>();
  chest->ChestDef = Tables().ChestDefs.Share(definition);
  chest->Id = std::to_string(definition);
  chest->ItemInstanceId = id;
  chest->monstersToDefeat = chest->ChestDef->monstersToDefeat;
  chest->Type = chest->monstersToDefeat ? ChestType::Daily : ChestType::Battle;
  if (unlockedHoursAgo >= 0) chest->StartUnlockingTimestamp = Clock().Now() - TimeSpan::Hours(unlockedHoursAgo);
  return chest;
}

std::shared_ptr<EggData> Egg(int definition, const char* id) {
  auto egg = std::make_shared<EggData>();
  egg->EggDef = Tables().EggDefs.Share(definition);
  egg->Name = egg->EggDef->Name;
  egg->ItemInstanceId = id;
  return egg;
}

void AddServices(SampleData& data) {
  data.Add<SampleServices>();
  data.Add<SampleAds>();
  data.AddNone<IGiftService>();
  data.AddNone<IFriendsService>();
  data.AddNone<IMatchmakingService>();
  data.AddNone<MatchmakingScreenController>();
  data.Add<UIMatchmakingScreenModel>();
  data.AddNone<ITrainerPortraits>();
}

/// Gives a player with chests and eggs, and the services for them.
UserData& ChestOwner(SampleData& data) {
  UserData& player = SamplePlayer(data);
  if (!data.Has<IOpenChestService>()) AddServices(data);
  player.DailyKillsCount = 17;
  player.KoChestTimerOrigin = Clock().Now();
  player.Chests = {Chest(12, "ready", 5), Chest(11, "opening", 0.5), Chest(1, "daily", -1)};
  player.ChestUnlocking = "opening";
  player.Eggs = {Egg(6, "egg"), Egg(8, "egg2"), Egg(5, "egg3")};
  return player;
}
}  // namespace

void SampleHome(SampleData& data) {
  ChestOwner(data);
  data.Add<SampleHomeController>();
  MainMenuManager::DataRetrieved = true;
}

namespace {
void SampleChestActions(SampleData& data) { data.Get<UIChestPopupModel>().ChestData = ChestOwner(data).Chests[1]; }
void SampleChestOpening(SampleData& data) { data.Get<UIChestOpenWindowModel>().ChestData = ChestOwner(data).Chests[0]; }
void SampleEggActions(SampleData& data) { data.Get<UIEggActionPopupModel>().EggData = ChestOwner(data).Eggs[0]; }

void SampleEggHatching(SampleData& data) {
  std::shared_ptr<EggData> egg = ChestOwner(data).Eggs[0];
  auto& model = data.Get<UIEggHatchWindowModel>();
  model.EggData = egg;
  model.EggHatchTask = data.Get<IOpenEggService>().OpenUnlockedEgg(egg);
}

void SampleSeasonReward(SampleData& data) {
  UserData& player = ChestOwner(data);
  player.Chests.push_back(Chest(43, "season", -1));
  data.Get<UISeasonRewardPopupModel>().SeasonEndMessage = {"season", 1240, 700, 1};
}

const ScreenSamples home{
    {"HomeScreen", SampleHome},
    {"ChestActionsPopup", SampleChestActions},
    {"ChestOpenWindow", SampleChestOpening},
    {"EggActionsPopup", SampleEggActions},
    {"EggHatchWindow", SampleEggHatching},
    {"SeasonRewardPopup", SampleSeasonReward},
};
}  // namespace
