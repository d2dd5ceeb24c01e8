// Tests everything for which players pay, with every answer that the backend may give. Nothing may be paid twice, and the client
// must show what the backend has.
#include "engine/device/Device.h"
#include "game/app/ClientTest.h"
#include "game/app/WithoutSocketsTest.h"
#include "game/base/DataKeys.h"
#include "game/contracts/IGiftService.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/contracts/IMonsterMallService.h"
#include "game/contracts/IMonsterServices.h"
#include "game/contracts/IOpenChestService.h"
#include "game/contracts/IOpenEggService.h"
#include "game/contracts/IPhoneStore.h"
#include "game/contracts/IRewardedAdService.h"
#include "game/contracts/ITrainerServices.h"
#include "game/contracts/OnlineServiceFactory.h"
#include "game/data/GameDataLookups.h"
#include "game/data/TestBelongings.h"
#include "game/figures/portraits/CharacterDataSaver.h"
#include "game/services/PossessionsRenewal.h"
#include "game/ui/profile/UserAccountPopup/Account.h"

namespace {
/// How the backend answers a request.
struct BackendsAnswer {
  const char* name;
  std::vector<LocalFault> faults = {};
  bool isAllSilent = false;  // whether requests for the player's data aren't answered either
};
void PrintTo(const BackendsAnswer& answer, std::ostream* out) { *out << answer.name; }

struct PaymentsTest : ClientTest {
  using Payment = std::shared_ptr<TaskState>;
  template <class T> T& The() { return *client.world.First<SceneContext>()->injector().Get<T>(); }
  UserData& user() { return *ProjectContext::Instance().injector().Get<UserData>(); }
  LocalBackend& backend() { return localWorld->backend; }
  LocalPlayer& player() { return *backend().players.Find(user().PlayerId); }

  bool IsHome() {
    bool isLoaded = MainMenuManager::DataRetrieved && client.world.Named("HomeScreen");
    return isLoaded && ProjectContext::Instance().injector().Get<IPhoneStore>()->IsInitialized();
  }
  void ReachHome() {
    MainMenuManager::ClearLoadingProgress();
    Start();
    ASSERT_TRUE(FramesUntil([this] { return IsHome(); }));
  }
  /// Answers each question with yes: the player pays, and watches advertisements to their end.
  bool Finish(const Payment& payment) {
    return FramesUntil([&] {
      if (payment->done || WaitingAlerts().empty()) return payment->done;
      Completion<int> answer = std::exchange(WaitingAlerts(), {})[0].answer;
      answer.Set(0);
      return false;
    });
  }
  void Choose(const std::string& shop, const std::string& product, ShoppingCart& cart) {
    Task<ShopContents> asked = The<IShopService>().GetShopContents(shop);
    ASSERT_TRUE(Finish(asked.state()));
    for (auto& each : asked.Get().Products)
      if (each->Id == product) cart.AddProduct(each);
  }
  void AddFaults(const BackendsAnswer& answer) {
    for (const char* call : {"ExecuteCloudScript", "ExecuteFunction", "ValidateGooglePlayPurchase", "GetPlayerCombinedInfo"})
      for (LocalFault fault : answer.faults) {
        fault.call = call;
        if (answer.isAllSilent || call != std::string("GetPlayerCombinedInfo")) backend().faults.Add(fault);
      }
  }
  /// Compares the player's data with what the backend has. If they differ, this tries again for `patience` seconds.
  void ExpectTheTruth(int patience) {
    GetPlayerCombinedInfoRequestParams parts;
    parts.GetUserReadOnlyData = parts.GetUserInventory = parts.GetUserVirtualCurrency = true;
    for (;; patience--) {
      auto asked = OnlineServiceHelper::Instance()->GetPlayerCombinedInfo(user().PlayerId, parts);
      ASSERT_TRUE(Finish(asked.state()));
      UserData truth;
      The<IUserDataParseService>().ParsePossessions(truth, asked.Get().result);
      bool isTrue = Belongings(user()) == Belongings(truth) && user().CharacterConfig.Skin == truth.CharacterConfig.Skin;
      if (isTrue) return;
      if (patience == 0) return ADD_FAILURE() << Belongings(user()) << "\n--- but the backend says:\n" << Belongings(truth);
      FramesUntil([] { return false; }, 10);
    }
  }
};

struct AnswersTest : PaymentsTest, testing::WithParamInterface<BackendsAnswer> {
  WithoutSockets direct{localWorld};
};

/// Something that a player can buy or get.
struct PaidWish {
  const char* name;
  std::function<std::shared_ptr<TaskState>()> ask;
  std::function<void(LocalPlayer&)> prepare = {};
  bool isFree = false;
  bool isSurprise = false;  // its contents aren't known, so the balances can't be compared
  int patience = 0;         // seconds until it arrives by itself if the answer can't be used
  bool isRepeated = false;  // whether its screen asks for it again and again
};
}  // namespace

TEST_P(AnswersTest, LONG_NothingIsPaidTwiceOrLostOrWaitedForForEver) {
  ExpectLog("");
  ReachHome();
  std::string young = backend().Grant(player(), "Monster_1").ItemInstanceId;
  std::string grown = backend().Grant(player(), "Monster_1").ItemInstanceId;
  for (const char* item : {"Chest_17", "Egg_7"}) backend().Grant(player(), item);
  Json candy = Json::Object();
  for (ItemInstanceData& item : player().inventory) {
    if (item.ItemInstanceId == grown) item.CustomData["Level"] = "4";
    if (item.ItemClass == "Monster") candy.Set(item.ItemInstanceId, 100);
  }
  player().SetReadOnlyData(PlayfabKeys::EXP_MAP, candy.Text());
  player().SetReadOnlyData(TOTAL_BODY_CHANGES_KEY, "1");  // the first change is free
  player().currencies = {{"GC", 5000}, {"GS", 5000}, {"RS", 5}};
  const LocalPlayer before = player();
  ShoppingCart shoes, hair;
  Choose("FashionShop", "f_shoes_sky", shoes);
  Choose("HairSalon", "f_hair_braid_red", hair);
  CharacterConfig look = user().CharacterConfig;
  auto isAt = [](TutorialStep step) {
    return [step](LocalPlayer& beginner) {
      beginner.SetReadOnlyData(TUTORIAL_STEP_KEY, std::string(NameOf(step)));
      std::erase_if(beginner.inventory, [](const ItemInstanceData& item) { return item.ItemClass == "Monster"; });
    };
  };

  const PaidWish wishes[] = {
      {"a level", [&] { return The<ILevelUpMonsterService>().LevelUpMonster(user().FindMonster(young)).state(); }},
      {"an evolution", [&] { return The<IEvolveMonsterService>().EvolveMonster(user().FindMonster(grown)).state(); }},
      {"a skill", [&] { return The<ILearnSkillService>().LearnSkill(user().FindMonster(grown), 106).state(); }},
      {"colours",
       [&] {
         return The<IRecolorMonsterService>().RecolorMonster(1, user().FindMonster(grown), *GetBaseSkinForMonster("1")).state();
       }},
      {"a skin", [&] { return The<IPurchaseSkinService>().PurchaseSkin(*InCatalog("MonsterSkin_dusk")).state(); }},
      {"shoes", [&] { return The<IShopService>().Purchase("FashionShop", shoes).state(); }},
      {"hair", [&] { return The<IShopService>().Purchase("HairSalon", hair).state(); }},
      {"a body",
       [&] {
         return The<IBodyLabService>().PurchaseBodyChange({3, "f_eyes_star", 1, "f_mouth_cat", Gender::FEMALE}).state();
       }},
      {"an egg", [&] { return The<IOpenEggService>().AccelerateLockedEgg(user().Eggs.back()).state(); }},
      {"the mall's egg",
       [&] {
         return The<IMonsterMallService>().BuyItemAsync({{"Fixed_ItemID", "Egg_6"}}, {}).state();
       }},
      {.name = "a chest",
       .ask = [&] { return The<IOpenChestService>().AccelerateLockedChest(user().Chests.back(), {}).state(); },
       .isSurprise = true},
      {.name = "a season's reward",
       .ask = [&] { return The<IOpenChestService>().OpenUnlockedChest(user().Chests.back(), {}).state(); },
       .prepare =
           [&](LocalPlayer& winner) {
             int chest = backend().title.tables->SeasonEndDefs.front().rewardChestID;
             backend().Grant(winner, "Chest_" + std::to_string(chest));
           },
       .isFree = true,
       .isSurprise = true},
      {.name = "an advertisement",
       .ask = [&] { return The<IRewardedAdService>().OpenAdChest({}).state(); },
       .isFree = true,
       .isSurprise = true},
      {.name = "gems for money",
       .ask = [&] { return The<IMonsterMallService>().BuyGemsFixedBundleAsync("Bundle_9", {}).state(); },
       .isFree = true,
       .patience = 90},
      {.name = "the first monster",
       .ask = [&] { return The<IGiftService>().TakeStarter(1).state(); },
       .prepare = isAt(TutorialStep::CHOOSE_STARTER),
       .isFree = true},
      {.name = "a trainer",
       .ask = [&] { return The<ICharacterDataService>().SaveTrainerInitialConfig(look, "Mika").state(); },
       .prepare = isAt(TutorialStep::TRAINER_CUSTOMIZATION_AND_NAME),
       .isFree = true},
      {.name = "a daily chest",
       .ask = [&] { return The<IGiftService>().TakeDailyChests().state(); },
       .prepare = [](LocalPlayer& waiting) { waiting.readOnlyData.erase(KO_CHEST_TIMER_ORIGIN); },
       .isFree = true,
       .isRepeated = true},
      {.name = "an address's gems",
       .ask = [&] { return The<IGiftService>().TakeAddressGems({}).state(); },
       .prepare = [](LocalPlayer& registered) { registered.email = "mika@example.com"; },
       .isFree = true},
  };
  for (const PaidWish& wish : wishes) {
    std::map<std::string, int> paid;
    for (const BackendsAnswer& answer : {BackendsAnswer{"right"}, GetParam()}) {
      SCOPED_TRACE(fmt::format("{}, {}", wish.name, answer.name));
      bool isRight = answer.name == std::string("right"), isRefused = answer.name == std::string("refused");
      if (isRefused && wish.isFree) continue;
      player() = before;
      if (wish.prepare) wish.prepare(player());
      ASSERT_TRUE(Finish(The<PossessionsRenewal>().Renew().state()));
      if (isRefused) player().currencies = {{"GC", 0}, {"GS", 0}, {"RS", 0}};
      auto balances = player().currencies;
      std::string former = Belongings(user()) + user().DisplayName();
      AddFaults(answer);
      if (answer.isAllSilent) localWorld->social.unanswered = SocialServer::PlayerRequestTypes::Purchase;
      double begin = Time().real;
      Payment payment = wish.ask();
      ASSERT_TRUE(Finish(payment));
      EXPECT_LT(Time().real - begin, 65) << "a minute, and an advertisement";
      backend().faults.Clear();
      localWorld->social.unanswered.reset();
      if (FramesUntil([] { return !WaitingAlerts().empty(); }, 3)) {  // the game says that the connection is lost
        EXPECT_TRUE(answer.isAllSilent);
        WaitingAlerts().clear();
        player().SetReadOnlyData(TUTORIAL_STEP_KEY, "DONE");  // otherwise the game would start with the tutorial
        Quit();
        FindLocalWorld();
        ASSERT_NO_FATAL_FAILURE(ReachHome());
      }
      if (wish.isRepeated) Finish(wish.ask());
      ExpectTheTruth(wish.patience);
      auto left = player().currencies;
      if (isRight) paid = left;
      if (isRight) EXPECT_NE(Belongings(user()) + user().DisplayName(), former);
      if (!wish.isSurprise) EXPECT_TRUE(left == balances || left == paid);
    }
  }
}

namespace {
std::string WithoutResult(const std::string&, std::string body) {
  Json answer = ParseJson(body).json, data = answer["data"];
  for (const char* part : {"FunctionResult", "Fulfillments"})
    if (data.Has(part)) data.Set(part, "?");
  answer.Set("data", data);
  return answer.Text();
}

const LocalFault cut{.times = 3, .ending = "cut"}, silence{.times = 0, .ending = "silent"};
INSTANTIATE_TEST_SUITE_P(All, AnswersTest,
                         testing::Values(BackendsAnswer{"refused"},
                                         BackendsAnswer{"lost after it was carried out", {{.ending = "cut"}}},
                                         BackendsAnswer{"lost again and again", {{.times = 6, .ending = "cut"}}},
                                         BackendsAnswer{"spoilt", {{.change = WithoutResult}}},
                                         BackendsAnswer{"the session has ended",
                                                        {{.status = 401, .errorCode = 1100, .error = "InvalidSessionTicket"}}},
                                         BackendsAnswer{"silent", {silence}},
                                         BackendsAnswer{"lost, and then all is silent", {cut, silence}, true}),
                         [](auto& info) { return std::to_string(info.index); });
}  // namespace

TEST_F(PaymentsTest, ADayLaterEveryDoorIsOpen) {
  ExpectLog("InvalidSessionTicket");
  ReachHome();
  auto isStored = [](const std::string& line) { return line.find(" COMPLETE") != line.npos; };  // of the trainer's portrait
  ASSERT_TRUE(FramesUntil([&] { return std::ranges::any_of(LoggedLines(), isStored); }));
  player().currencies["GS"] = 5000;
  auto& portraits = The<CharacterDataSaver>();
  auto showNewLook = [&] {
    user().CharacterConfig.Skin.eyesColorIndex++;
    return portraits.UpdateProfilePicture().state();
  };
  auto search = [this] {
    auto& matchmaker = *ProjectContext::Instance().injector().Get<IMatchmakingService>();
    matchmaker.StartMatchmaking(user().SessionToken, 1, "", 0, false);
    return Next(matchmaker.OnTicketCreationSuccess).state();
  };
  const std::pair<const char*, std::function<Payment()>> doors[] = {
      {"a battle", search},
      {"a shop", [&] { return The<IShopService>().GetShopContents("HairSalon").state(); }},
      {"a skin", [&] { return The<IPurchaseSkinService>().PurchaseSkin(*InCatalog("MonsterSkin_dusk")).state(); }},
      {"a portrait", showNewLook},
  };
  for (auto& [name, open] : doors) {
    Clock().Advance(TimeSpan::Hours(25));
    EXPECT_TRUE(Finish(open())) << name;
    EXPECT_TRUE(WaitingAlerts().empty()) << name;
  }
  EXPECT_FALSE(user().MonsterSkins.empty());
  EXPECT_FALSE(portraits.IsProfilePictureUpdatePending());
  Clock().Reset();
}

TEST_F(PaymentsTest, AGameThatIsSavedCountsAsSavedThoughNobodyHeardOfIt) {
  ExpectLog("Backend request AddUsernamePassword");
  ReachHome();
  backend().faults.Add({.call = "AddUsernamePassword", .times = 0, .ending = "cut"});
  Task<OnlineOutcome> first = The<IAccount>().Register("kim@example.com", "secret7");
  ASSERT_TRUE(Finish(first.state()));
  EXPECT_FALSE(first.Get());
  backend().faults.Clear();
  Task<OnlineOutcome> second = The<IAccount>().Register("kim@example.org", "secret7");
  ASSERT_TRUE(Finish(second.state()));
  EXPECT_TRUE(second.Get());
  EXPECT_FALSE(user().isAnonymousLogin);
  EXPECT_EQ(user().EmailAddr(), "kim@example.com");
}

/// Another player logs in before the backend has accepted a receipt.
TEST_F(PaymentsTest, EachAccountHasWhatItHasPaidFor) {
  ExpectLog("Backend request ValidateGooglePlayPurchase");
  ExpectLog("isn't granted yet");
  std::string own = DeviceId();
  auto count = [this](const std::string& id) {
    return std::ranges::count(backend().players.Find(id)->inventory, "Bundle_9", &ItemInstanceData::ItemId);
  };
  auto buy = [this] {
    Task<ShopServicePurchaseResult> buying = The<IMonsterMallService>().BuyGemsFixedBundleAsync("Bundle_9", {});
    ASSERT_TRUE(FramesUntil([] { return !WaitingAlerts().empty(); }));
    std::exchange(WaitingAlerts(), {})[0].answer.Set(0);
    FramesUntil([&] { return buying.Done(); }, 20);
  };
  auto become = [this](const std::string& id, const char* address) {
    The<IAccount>().LogIn(address, "secret7").Forget();
    ASSERT_TRUE(FramesUntil([&] { return user().PlayerId == id && IsHome(); }));
  };
  std::string ids[2];
  const char* addresses[] = {"kim@example.com", "ash@example.com"};
  for (int i : {0, 1}) {
    SetDeviceId(own + addresses[i]);
    ReachHome();
    ids[i] = user().PlayerId;
    ASSERT_TRUE(Finish(The<IAccount>().Register(addresses[i], "secret7").state()));
    if (i == 0) Quit(), FindLocalWorld();
  }
  int bought = 0;
  for (const LocalFault& fault : {LocalFault{.delay = 8}, LocalFault{.times = 0, .status = 400, .errorCode = 1000}}) {
    SCOPED_TRACE(++bought);
    LocalFault late = fault;
    late.call = "ValidateGooglePlayPurchase";
    backend().faults.Add(late);
    buy();  // Ash buys something
    become(ids[0], addresses[0]);
    backend().faults.Clear();
    buy();
    FramesUntil([] { return false; }, 700);
    EXPECT_EQ(count(ids[0]), bought);
    EXPECT_EQ(user().Gems(), player().currencies["GS"]);
    become(ids[1], addresses[1]);
    EXPECT_TRUE(FramesUntil([&] { return count(ids[1]) == bought; }));
    EXPECT_TRUE(FramesUntil([&] { return user().Gems() == player().currencies["GS"]; }, 100));
    EXPECT_EQ(count(ids[0]), bought);
  }
  SetDeviceId(own);
}
