// Tests chests, eggs and advertisements with the real client of the backend, which talks with a local server.
#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/objects/World.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/backend/PlayfabService.h"
#include "game/base/DataKeys.h"
#include "game/base/DateTimeHelper.h"
#include "game/base/GameConfig.h"
#include "game/base/GameEvents.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/data/MainMenuManager.h"
#include "game/data/TestBelongings.h"
#include "game/data/TestGameData.h"
#include "game/records/player/Serializers.h"
#include "game/services/RewardEventQueueFX.h"
#include "game/services/TestTime.h"
#include "game/services/chests/GiftService.h"
#include "game/services/chests/OpenChestService.h"
#include "game/services/chests/OpenEggService.h"
#include "game/services/chests/RewardedAdService.h"
#include "localworld/TestWorld.h"
#include "localworld/chests/LocalChests.h"

namespace {
using enum OpenChestResultCode;

struct FakeNotifications : Owner, IPushNotificationService {
  std::map<std::string, DateTime> pending;
  void AddChestNotification(std::string chestId, DateTime date) override { pending.emplace(chestId, date); }
  void CancelChestNotification(const std::string& chestId) override { pending.erase(chestId); }
  void AddAdChestNotification(DateTime date) override { AddChestNotification("Ad", date); }
  void AddEggNotification(DateTime date) override { AddChestNotification("Egg", date); }
  void AddDailyChestNotification(DateTime date) override { AddChestNotification("Daily", date); }
  void AddSeasonEndNotification(DateTime date) override { AddChestNotification("Season", date); }
  void CancelAdChestNotification() override { CancelChestNotification("Ad"); }
  void CancelEggNotification() override { CancelChestNotification("Egg"); }
  void CancelDailyChestNotification() override { CancelChestNotification("Daily"); }
  void CancelSeasonEndNotification() override { CancelChestNotification("Season"); }
};

/// The test decides whether an advertisement is watched to its end.
struct FakeAds : Owner, IRewardedAds {
  bool initialized = false, ready = true, isWatched = true;
  int shown = 0;
  bool IsInitialized() const override { return initialized; }
  void Initialize() override { initialized = true; }
  bool IsReady() const override { return ready; }
  void Load() override {}
  void Show() override { Finish().Forget(); }
  Task<> Finish() {
    shown++;
    co_await NextFrame();
    (isWatched ? Completed : Skipped)("net", "home");
  }
};

struct ChestServicesTest : testing::Test {
  TestGameData data;
  TestWorld world;
  LocalBackend& backend = world->backend;
  Owned<PlayfabService> online = Make<PlayfabService>();
  Owned<UserData> user = Make<UserData>();
  Owned<RewardEventQueueFX> effects = Make<RewardEventQueueFX>();
  Owned<UserDataParseService> parser = Make<UserDataParseService>();
  Owned<PossessionsRenewal> renewal = Make<PossessionsRenewal>();
  Owned<OpenChestService> chests = Make<OpenChestService>();
  Owned<OpenEggService> eggs = Make<OpenEggService>();
  Owned<RewardedAdService> ads = Make<RewardedAdService>();
  FakeNotifications notifications;
  FakeAds platform;
  TestTime servers;
  Injector injector{"test"};
  LocalPlayer* player = nullptr;
  int lostConnections = 0;
  std::vector<std::string> counted;  // what analytics services were told

  ChestServicesTest() {
    Clock().Set(*DateTime::Parse("2026-05-01T12:00:00Z"));
    DateTimeHelper::Reset();  // other tests may have changed the time
    injector.Bind(user);
    injector.BindAs<IOnlineService>(online.Get());
    injector.Bind(effects);
    injector.Bind(parser);
    injector.Bind(renewal);
    injector.Bind(chests);
    injector.BindAs<IRemoteTimeService>(&servers);
    injector.BindAs<IPushNotificationService>(&notifications);
    injector.BindAs<IRewardedAds>(&platform);
    injector.Inject(*renewal);
    injector.Inject(*chests);
    injector.Inject(*eggs);
    injector.Inject(*ads);
    GameConfig::BACKEND_ADDRESS = world->web.address();
    GameConfig::AdChestQueueConfiguration =
        std::make_shared<AdChestPeriodicQueueConfiguration>(AdChestPeriodicQueueConfiguration{{3, TimeSpan::Hours(4)}, 1});
    GameEvents().ConnectionQualityChanged.Connect(*user, [this](auto, auto) { lostConnections++; });
    AnalyticsEvents().ChestOpened.Connect(*user, [this](std::string type) { counted.push_back(type); });
    AnalyticsEvents().AdView.Connect(*user,
                                     [this](const AdViewEventArgs& view) { counted.push_back("ad of " + view.AdNetwork); });
    GameDataManager::Instance().LegacyCatalog = backend.title.catalog;
    GameDataManager::Instance().LoadCatalog();
    online->Initialize();
    EXPECT_TRUE(Await(online->ClientAuthenticate()));
    player = backend.players.Find(online->PlayerInfo().PlayerId);
    for (const ItemInstanceData& item : player->inventory)
      ContainerTimers(*player, UNLOCKING_EGGS_KEY).Forget(item.ItemInstanceId);
    player->inventory.clear();
    backend.Grant(*player, "Monster_1");
    player->currencies["GS"] = 100;
  }
  ~ChestServicesTest() override {
    GameConfig::Reset();
    ResetGameEvents();
    Clock().Reset();
    DateTimeHelper::Reset();
  }

  /// The backend carries out the next calls, but their answers are lost.
  void LoseAnswers(int count) { backend.faults.Add({.call = "ExecuteCloudScript", .times = count, .ending = "cut"}); }
  std::string Give(const std::string& itemId) {
    std::string id = backend.Grant(*player, itemId).ItemInstanceId;
    Load(*user);
    return id;
  }
  void Load(UserData& into) {
    GetPlayerCombinedInfoRequestParams parts;
    parts.GetUserData = parts.GetUserReadOnlyData = parts.GetUserInventory = true;
    parts.GetUserVirtualCurrency = parts.GetPlayerStatistics = true;
    parser->Parse(into, Await(online->GetPlayerCombinedInfo(online->PlayerInfo().PlayerId, parts)).result);
  }
  std::shared_ptr<ChestData> Chest(const std::string& id) {
    for (auto& chest : user->Chests)
      if (chest->ItemInstanceId == id) return chest;
    throw std::runtime_error("no chest " + id);
  }
  /// Compares the player's data with what the backend has.
  void ExpectTheTruth() {
    UserData truth;
    Load(truth);
    EXPECT_EQ(Belongings(*user), Belongings(truth));
  }
};
}  // namespace

TEST_F(ChestServicesTest, AChestIsUnlockedSpedUpAndOpened) {
  std::string id = Give("Chest_17");
  EXPECT_TRUE(Await(chests->StartUnlockingChestAsync(Chest(id))).Is(NOW_UNLOCKING));
  EXPECT_EQ(user->ChestUnlocking, id);
  EXPECT_EQ(notifications.pending.at(id), Clock().Now() + TimeSpan::Hours(2));
  ExpectTheTruth();
  Clock().Advance(TimeSpan::Minutes(90));
  OpenChestReply reply = Await(chests->AccelerateLockedChest(Chest(id), {1, 2, 3}));
  ASSERT_TRUE(reply.Is(OPENED));
  EXPECT_EQ(reply.result->GemsPaid, 3);
  EXPECT_EQ(user->Gems(), 100 - 3 + reply.contents->Gems);
  EXPECT_EQ(user->ChestUnlocking, "");
  EXPECT_EQ(counted, (std::vector<std::string>{"Battle"}));
  EXPECT_TRUE(notifications.pending.empty());
  ExpectTheTruth();
}

TEST_F(ChestServicesTest, LostAnswersChargeAndGiveOnce) {
  ExpectLog("Backend request ExecuteScript");
  std::string chest = Give("Chest_17");
  Give("Egg_5");
  LoseAnswers(1);
  EXPECT_TRUE(Await(eggs->StartUnlockingEgg(user->Eggs[0]))->success);
  LoseAnswers(2);
  EXPECT_TRUE(Await(chests->AccelerateLockedChest(Chest(chest), {})).Is(OPENED));
  ExpectTheTruth();
  LoseAnswers(1);
  OpenEggResult hatched = *Await(eggs->AccelerateLockedEgg(user->Eggs[0]));
  EXPECT_TRUE(hatched.success);
  EXPECT_TRUE(user->FindMonster(hatched.Monster->ItemInstanceId));
  ExpectTheTruth();
}

TEST_F(ChestServicesTest, WhatFailsChangesNothingAndWorksWhenItIsTriedAgain) {
  std::string id = Give("Chest_30");
  backend.faults.Add({.call = "ExecuteCloudScript", .status = 400, .errorCode = 1000});
  ExpectLog("Network error");
  ExpectLog("ExecuteScript");
  std::string before = Belongings(*user);
  EXPECT_FALSE(Await(chests->OpenUnlockedChest(Chest(id), {})).result);
  EXPECT_EQ(Belongings(*user), before);

  auto first = chests->OpenUnlockedChest(Chest(id), {}), second = chests->OpenUnlockedChest(Chest(id), {});
  EXPECT_TRUE(Await(first).contents);
  EXPECT_FALSE(Await(second).contents) << "the same opening, told twice";
  ExpectTheTruth();
}

TEST_F(ChestServicesTest, ARefusalIsAnAnswer) {
  std::string id = Give("Chest_17"), other = Give("Chest_17");
  Await(chests->StartUnlockingChestAsync(Chest(id)));
  EXPECT_FALSE(Await(chests->StartUnlockingChestAsync(Chest(other))).Is(NOW_UNLOCKING));
  std::erase_if(player->inventory, [&](auto& item) { return item.ItemInstanceId == other; });
  Await(chests->OpenUnlockedChest(Chest(other), {}));
  EXPECT_EQ(lostConnections, 0);
  ExpectTheTruth();

  DateTimeHelper::SetReferenceTime(Clock().Now() + TimeSpan::Hours(3));  // the client's clock is wrong
  EXPECT_EQ(Chest(id)->GetCurrentState(), ContainerState::Unlocked);
  OpenChestReply early = Await(chests->OpenUnlockedChest(Chest(id), {}));
  EXPECT_STREQ(ExcuseFor(early), "container_still_locked");
  EXPECT_EQ(Chest(id)->GetTimeLeftToGetAnotherChest(), TimeSpan::Hours(2));
}

TEST_F(ChestServicesTest, OnlySilenceIsABrokenLine) {
  std::string id = Give("Chest_30");
  ExpectLog("[PlayfabService");
  ExpectLog("Backend request");
  ExpectLog("Network error");
  backend.faults.Add({.times = 0, .status = 400, .errorCode = 1000});
  Await(chests->OpenUnlockedChest(Chest(id), {}));
  EXPECT_EQ(lostConnections, 1);
}

TEST_F(ChestServicesTest, EggsHatchOneAfterTheOther) {
  std::string first = Give("Egg_5"), second = Give("Egg_6");
  EXPECT_TRUE(Await(eggs->StartUnlockingEgg(user->Eggs[0]))->success);
  EXPECT_EQ(user->EggUnlocking->ItemUID, first);
  EXPECT_TRUE(notifications.pending.contains("Egg"));
  Clock().Advance(TimeSpan::Hours(1) + TimeSpan::Seconds(1));
  OpenEggResult hatched = *Await(eggs->OpenUnlockedEgg(user->Eggs[0]));
  EXPECT_EQ(hatched.nextEgg, second);
  EXPECT_EQ(user->MonsterPool.back()->level, 1);
  EXPECT_EQ(user->EggUnlocking->ItemUID, second);
  ExpectTheTruth();

  EXPECT_FALSE(Await(eggs->OpenUnlockedEgg(user->Eggs[0]))->success);
  ExpectTheTruth();
}

TEST_F(ChestServicesTest, AnEggWonOnAnotherDeviceIsFetchedWhenItsTurnComes) {
  ExpectLog("its not in our inventory");
  Give("Egg_5");
  std::string other = backend.Grant(*player, "Egg_6").ItemInstanceId;
  EXPECT_EQ(Await(eggs->AccelerateLockedEgg(user->Eggs[0]))->nextEgg, other);
  ExpectTheTruth();
}

/// The answer about the monster arrives before an older answer to another question.
TEST_F(ChestServicesTest, WhatHatchesWhileTheBackendIsAskedStays) {
  Give("Egg_5");
  backend.faults.Add({.call = "GetPlayerCombinedInfo", .change = [this](const std::string&, std::string older) {
                        player->inventory.pop_back();
                        user->Eggs.clear();
                        user->MonsterPool.push_back(parser->ParseMonsterItem(backend.Grant(*player, "Monster_4"), {}));
                        user->OnUpdatePlayerData();
                        return older;
                      }});
  Await(renewal->Renew());
  EXPECT_TRUE(user->Eggs.empty());
  ExpectTheTruth();
}

TEST_F(ChestServicesTest, WhatIsWonWhileTheServersClockIsAskedStays) {
  struct SlowTime : Owner, IRemoteTimeService {
    Completion<DateTime> answer;
    Task<DateTime> RequestUtcTime() override { return answer.task(); }
  } slow;
  injector.BindAs<IRemoteTimeService>(&slow);
  injector.Inject(*renewal);
  Load(*user);
  Task<> renewing = renewal->Renew();
  GetPlayerCombinedInfoRequestParams nothing;
  Await(online->GetPlayerCombinedInfo(user->PlayerId, nothing));  // this answer comes after the other one, so both are there
  player->currencies["GC"] += 50;
  user->SetGold(user->Gold() + 50);
  slow.answer.Set(Clock().Now());
  Await(renewing);
  ExpectTheTruth();
}

TEST_F(ChestServicesTest, AdvertisementsEarnChests) {
  Load(*user);
  EXPECT_EQ(ads->GetAvailableAdChestsCount(), 0u);
  Await(ads->Initialize());
  EXPECT_TRUE(Await(ads->InitializationTask()));
  EXPECT_EQ(ads->GetAvailableAdChestsCount(), 1u);
  EXPECT_EQ(notifications.pending.at("Ad"), Clock().Now() + TimeSpan::Hours(8));
  Clock().Advance(TimeSpan::Hours(9));
  EXPECT_EQ(ads->GetAvailableAdChestsCount(), 3u);
  EXPECT_FALSE(notifications.pending.contains("Ad")) << "it is full";

  platform.isWatched = false;
  EXPECT_EQ(Await(ads->OpenAdChest({})).RewardedAdResultCode, RewardedAdResultCode::Skipped);
  platform.isWatched = true;
  ExpectLog("Backend request ExecuteScript");
  LoseAnswers(1);
  Task<RewardedAdResult> watched = ads->OpenAdChest({});
  ExpectLog("Another ad is already being shown");
  EXPECT_EQ(Await(ads->OpenAdChest({})).RewardedAdResultCode, RewardedAdResultCode::RewardError);
  EXPECT_TRUE(Await(watched).OpenChestProcessedResult);
  ExpectTheTruth();

  platform.ready = false;
  ExpectLog("Ad loading timed out");
  EXPECT_EQ(Await(ads->OpenAdChest({})).RewardedAdResultCode, RewardedAdResultCode::Completed);
  EXPECT_EQ(platform.shown, 2);
  EXPECT_EQ(counted, (std::vector<std::string>{"ad of net", "ad of "}));
  EXPECT_EQ(ads->GetAvailableAdChestsCount(), 1u);
  ExpectTheTruth();
}

TEST_F(ChestServicesTest, ARewardNeedsNoWordOfSuccess) {
  Load(*user);
  Await(ads->Initialize());
  auto leaveOut = [](const std::string&, std::string answer) { return Replace(answer, R"("success":true,)", ""); };
  backend.faults.Add({.call = "ExecuteCloudScript", .change = leaveOut});
  EXPECT_TRUE(Await(ads->OpenAdChest({})).OpenChestProcessedResult);
  ExpectTheTruth();
}

TEST_F(ChestServicesTest, NobodyWatchesForNothingTwice) {
  Load(*user);
  Await(ads->Initialize());
  EXPECT_EQ(ads->GetAvailableAdChestsCount(), 1u);
  Clock().Advance(TimeSpan::Hours(9));
  backend.faults.Add({.call = "ExecuteCloudScript", .body = R"({"code":200,"data":{"FunctionResult":{"success":false}}})"});
  EXPECT_EQ(Await(ads->OpenAdChest({})).RewardedAdResultCode, RewardedAdResultCode::RewardError) << "not an empty chest";
  auto isToldAgain = [&] { return ads->GetAvailableAdChestsCount() == 2; };
  EXPECT_TRUE(MainLoop::Get().RunUntil(isToldAgain, 30)) << "the backend has taken one";
  ExpectTheTruth();
}

TEST_F(ChestServicesTest, ChestsWhoseNumberWasNotToldAreAskedForAgain) {
  Load(*user);
  Await(ads->Initialize());
  Clock().Advance(TimeSpan::Hours(9));
  backend.faults.Add({.call = "ExecuteCloudScript", .body = R"({"code":200,"data":{"FunctionResult":{"success":false}}})"});
  backend.faults.Add({.call = "ExecuteFunction", .status = 400, .errorCode = 1000});
  ExpectLog("GetUpdatedAdChestQueue");
  EXPECT_EQ(Await(ads->OpenAdChest({})).RewardedAdResultCode, RewardedAdResultCode::RewardError);
  EXPECT_EQ(ads->GetAvailableAdChestsCount(), 0u);
  Task<bool> told = ads->InitializationTask();
  for (int second = 0; second < 60 && ads->GetAvailableAdChestsCount() == 0; second++) {
    MainLoop::Get().RunUntil([] { return false; }, 0.01);
    MainLoop::Get().RunFrame(1);
  }
  EXPECT_EQ(ads->GetAvailableAdChestsCount(), 2u);
}

TEST_F(ChestServicesTest, AMenuThatStartedDuringTheAdvertisementKnowsItsReward) {
  Load(*user);
  Await(ads->Initialize());
  Task<RewardedAdResult> watched = ads->OpenAdChest({});
  chests = Make<OpenChestService>();
  Injector next("the next menu", &injector);
  next.Bind(chests);
  next.Inject(*chests);
  next.Inject(*ads);
  Await(watched);
  EXPECT_GT(player->currencies["GC"], 0);
  ExpectTheTruth();
  EXPECT_EQ(effects->Pending(PlayerDataChangedEvent::DataType::GOLD), 0) << "nobody is there to show it";
}

TEST_F(ChestServicesTest, AQueueThatWasNotToldIsAskedForAgain) {
  Load(*user);
  backend.faults.Add({.call = "ExecuteFunction", .status = 400, .errorCode = 1000});
  ExpectLog("GetUpdatedAdChestQueue");
  Await(ads->Initialize());
  EXPECT_FALSE(Await(ads->InitializationTask()));
  EXPECT_EQ(ads->GetTimeLeftToGetAnotherChest(), TimeSpan());
  Await(ads->Initialize());
  EXPECT_TRUE(Await(ads->InitializationTask()));
  EXPECT_EQ(ads->GetAvailableAdChestsCount(), 1u);
}

/// The answer may come while the game begins anew.
TEST_F(ChestServicesTest, GemsForAnAddressNeedNoMenu) {
  World scenes;
  Owned<GiftService> gifts = Make<GiftService>();
  injector.Inject(*gifts);
  player->email = "me@example.com";
  EXPECT_TRUE(Await(gifts->TakeAddressGems({})));
  EXPECT_EQ(user->Gems(), 200);
  EXPECT_FALSE(MainMenuManager::Existing()) << "the next menu would use it, and could never start";
}
