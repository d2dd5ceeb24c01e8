// All that costs the player something, with every answer that can come: it's paid once or not at all, and shows as the backend
// has it.
#include "game/app/ClientTest.h"
#include "game/base/DataKeys.h"
#include "game/contracts/IMonsterMallService.h"
#include "game/contracts/IMonsterServices.h"
#include "game/contracts/IOpenChestService.h"
#include "game/contracts/IOpenEggService.h"
#include "game/contracts/IRewardedAdService.h"
#include "game/contracts/ITrainerServices.h"
#include "game/contracts/OnlineServiceFactory.h"
#include "game/data/GameDataLookups.h"
#include "game/data/TestBelongings.h"
#include "game/records/player/PlayfabKeys.h"
#include "game/services/PossessionsRenewal.h"

namespace {
struct PaymentsTest : ClientTest {
  using Payment = std::shared_ptr<TaskState>;
  template <class T> T& The() { return *client.world.First<SceneContext>()->injector().Get<T>(); }
  UserData& user() { return *ProjectContext::Instance().injector().Get<UserData>(); }
  LocalBackend& backend() { return localWorld->backend; }
  LocalPlayer& player() { return *backend().players.Find(user().PlayerId); }

  void ReachHome() {
    MainMenuManager::ClearLoadingProgress();
    Start();
    ASSERT_TRUE(FramesUntil([this] { return MainMenuManager::DataRetrieved && client.world.Named("HomeScreen"); }));
  }
  /// Whoever watches an advertisement says so.
  bool Finish(const Payment& payment) {
    return FramesUntil([&] {
      if (payment->done || WaitingAlerts().empty()) return payment->done;
      Completion<int> answer = std::exchange(WaitingAlerts(), {})[0].answer;
      answer.Set(0);
      return false;
    });
  }
  void Choose(const std::string& product, ShoppingCart& cart) {
    Task<ShopContents> asked = The<IShopService>().GetShopContents("FashionShop");
    ASSERT_TRUE(Finish(asked.state()));
    for (auto& each : asked.Get().Products)
      if (each->Id == product) cart.AddProduct(each);
  }
  void ExpectTheTruth() {
    UserData truth;
    GetPlayerCombinedInfoRequestParams parts;
    parts.GetUserReadOnlyData = parts.GetUserInventory = parts.GetUserVirtualCurrency = true;
    auto asked = OnlineServiceHelper::Instance()->GetPlayerCombinedInfo(user().PlayerId, parts);
    ASSERT_TRUE(Finish(asked.state()));
    The<IUserDataParseService>().ParsePossessions(truth, asked.Get().result);
    EXPECT_EQ(Belongings(user()), Belongings(truth));
    EXPECT_TRUE(user().CharacterConfig.Skin == truth.CharacterConfig.Skin);
  }
};
}  // namespace

TEST_F(PaymentsTest, LONG_WhateverTheAnswerIs) {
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
  player().SetReadOnlyData(TOTAL_BODY_CHANGES_KEY, "1");  // the first one is free
  player().currencies = {{"GC", 5000}, {"GS", 5000}, {"RS", 5}};
  const LocalPlayer before = player();
  ShoppingCart shoes;
  Choose("f_shoes_sky", shoes);

  struct Wish {
    const char* name;
    std::function<Payment()> ask;
    bool isSurprise = false;  // it may hold money, too
  } wishes[] = {
      {"a level", [&] { return The<ILevelUpMonsterService>().LevelUpMonster(user().FindMonster(young)).state(); }},
      {"an evolution", [&] { return The<IEvolveMonsterService>().EvolveMonster(user().FindMonster(grown)).state(); }},
      {"a skill", [&] { return The<ILearnSkillService>().LearnSkill(user().FindMonster(grown), 106).state(); }},
      {"colours",
       [&] {
         return The<IRecolorMonsterService>().RecolorMonster(1, user().FindMonster(grown), *GetBaseSkinForMonster("1")).state();
       }},
      {"a skin", [&] { return The<IPurchaseSkinService>().PurchaseSkin(*InCatalog("MonsterSkin_dusk")).state(); }},
      {"shoes", [&] { return The<IShopService>().Purchase("FashionShop", shoes).state(); }},
      {"a body",
       [&] {
         return The<IBodyLabService>().PurchaseBodyChange({3, "f_eyes_star", 1, "f_mouth_cat", Gender::FEMALE}).state();
       }},
      {"a chest", [&] { return The<IOpenChestService>().AccelerateLockedChest(user().Chests.back(), {}).state(); }, true},
      {"an egg", [&] { return The<IOpenEggService>().AccelerateLockedEgg(user().Eggs.back()).state(); }},
      {"an advertisement", [&] { return The<IRewardedAdService>().OpenAdChest({}).state(); }, true},
      {"the mall's egg",
       [&] {
         return The<IMonsterMallService>().BuyItemAsync({{"Fixed_ItemID", "Egg_6"}}, {}).state();
       }},
  };
  auto spoil = [](const std::string&, std::string body) {
    Json answer = ParseJson(body).json, data = answer["data"];
    data.Set("FunctionResult", "?");
    answer.Set("data", data);
    return answer.Text();
  };
  const std::pair<const char*, LocalFault> answers[] = {
      {"right", {.delay = 0.1}},
      {"refused", {.delay = 0.1}},
      {"lost after it was carried out", {.ending = "cut"}},
      {"lost again and again", {.times = 6, .ending = "cut"}},
      {"spoilt", {.change = spoil}},
      {"the session has ended", {.status = 401, .errorCode = 1100, .error = "InvalidSessionTicket"}},
      {"silent", {.times = 0, .status = 503, .retryAfterSeconds = 25}},
  };
  for (auto& [wish, ask, isSurprise] : wishes) {
    std::map<std::string, int> paid;
    for (auto& [answer, fault] : answers) {
      SCOPED_TRACE(fmt::format("{}, {}", wish, answer));
      bool isRefused = answer == std::string("refused");
      if (isRefused && wish == std::string("an advertisement")) continue;  // it costs nothing
      player() = before;
      ASSERT_TRUE(Finish(The<PossessionsRenewal>().Renew().state()));
      if (isRefused) player().currencies = {{"GC", 0}, {"GS", 0}, {"RS", 0}};
      auto balances = player().currencies;
      for (const char* call : {"ExecuteCloudScript", "ExecuteFunction"}) {
        LocalFault spoilt = fault;
        spoilt.call = call;
        backend().faults.Add(spoilt);
      }
      double begin = Time().real;
      ASSERT_TRUE(Finish(ask()));
      EXPECT_LT(Time().real - begin, 65);
      backend().faults.Clear();
      if (FramesUntil([] { return !WaitingAlerts().empty(); }, 3)) {  // the line is lost
        EXPECT_STREQ(answer, "silent");
        WaitingAlerts().clear();
        Quit();
        FindLocalWorld();
        ASSERT_NO_FATAL_FAILURE(ReachHome());
      }
      ExpectTheTruth();
      auto left = player().currencies;
      if (answer == std::string("right")) paid = left;
      if (!isSurprise) EXPECT_TRUE(left == balances || left == paid);
    }
  }
}
