// Tests chests and eggs in the whole client, while the backend's answer to the player's tap is missing or wrong.
#include "engine/ui/driver/Driver.h"
#include "game/app/ClientTest.h"
#include "game/base/DataKeys.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/contracts/IPushNotificationService.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/common/counters/UICurrencyCounter.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/home/ChestOpenWindow/UIChestOpenWindow.h"
#include "localworld/chests/LocalChests.h"

namespace {
struct ChestsTest : ClientTest {
  bool ReachHome() {
    MainMenuManager::ClearLoadingProgress();
    return FramesUntil([this] { return MainMenuManager::DataRetrieved && client.world.Named("HomeScreen"); });
  }
  LocalBackend& backend() { return localWorld->backend; }
  UserData& user() { return *ProjectContext::Instance().injector().Get<UserData>(); }
  LocalPlayer& player() { return *backend().players.Find(user().PlayerId); }
  std::string Play(const std::string& script) {
    Driver driver(client, ReadDriveScript("pause 1\n" + script, "script"));
    Task<> playing = driver.Run();
    auto played = [&] {
      WaitForWorkers();  // files are loaded at once, so that windows open without a delay
      return playing.Done();
    };
    FramesUntil(played, 3000, 0.05);
    if (script.ends_with("Watch")) AnswerAlert("Advertisement");
    return driver.Failure();
  }
  void AnswerAlert(const std::string& title) {
    ASSERT_TRUE(FramesUntil([] { return !WaitingAlerts().empty(); }));
    EXPECT_EQ(WaitingAlerts()[0].title, title);
    Completion<int> answer = WaitingAlerts()[0].answer;
    WaitingAlerts().clear();
    answer.Set(0);
  }
  bool IsTold(const char* text) {
    return std::ranges::any_of(client.world.All<Toast>(),
                               [&](Toast* toast) { return toast->object->Below<Label>()->text() == GetLocalizedValue(text); });
  }
  /// Taps on chests and eggs until all have opened, and no popup is left.
  bool WatchAll() {
    int quiet = 0;
    return FramesUntil([&] {
      auto* window = client.world.First<UIChestOpenWindow>();
      bool isOpen = window && window->object->Get<Canvas>()->enabled();
      if (isOpen) window->OnPointerClick({});
      Ref<IScreen> popup = client.world.First<SceneContext>()->injector().Get<IPopupManager>()->CurrentPopup();
      quiet = popup ? 0 : quiet + 1;
      return quiet > 40;
    });
  }
  std::string Shown(const char* counter) { return client.world.Named(counter)->Find("Amount")->Get<Label>()->text(); }
  void ExpectTheTruth() {
    for (auto [counter, currency] : {std::pair("Gold", "GC"), std::pair("Gems", "GS"), std::pair("Stones", "RS")}) {
      std::string balance = UICurrencyCounter::Format(player().currencies[currency]);
      FramesUntil([&] { return Shown(counter) == balance; }, 100);  // waits until the rewards have reached the counter
      EXPECT_EQ(Shown(counter), balance) << counter;
    }
    std::vector<std::string> owned, known;
    for (const ItemInstanceData& item : player().inventory)
      if (item.ItemClass != "Garment") owned.push_back(item.ItemInstanceId);
    for (auto& chest : user().Chests) known.push_back(chest->ItemInstanceId);
    for (auto& egg : user().Eggs) known.push_back(egg->ItemInstanceId);
    for (auto& monster : user().MonsterPool) known.push_back(monster->monsterUID);
    std::ranges::sort(owned);
    std::ranges::sort(known);
    EXPECT_EQ(known, owned);
  }

  void GiveStarted(const char* item, const char* timers, double hoursAgo) {
    std::string id = backend().Grant(player(), item).ItemInstanceId;
    DateTime now = Clock().Now();
    Clock().Set(now - TimeSpan::Hours(hoursAgo));
    ContainerTimers(player(), timers).Start(id);
    Clock().Set(now);
  }
  /// Starts the menu for a player with one chest that opens by itself.
  void StartWithOneReadyChest() {
    Start();
    ASSERT_TRUE(ReachHome());
    std::erase_if(player().inventory, [](auto& item) { return item.ItemId != "Chest_1" && item.ItemClass != "Monster"; });
    GiveStarted("Chest_17", UNLOCKING_CHESTS_KEY, 3);
    GameManager::Instance()->RestartGame();
    ASSERT_TRUE(Reach(GameStateTag::INIT));
    ASSERT_TRUE(ReachHome());
  }
};
}  // namespace

TEST_F(ChestsTest, ARefusalIsToldAndTheRetryGivesAllOfItOnce) {
  struct Case {
    const char* name;
    std::function<void()> give;
    const char* taps;
    bool comesByItself = false;
  } cases[] = {
      {"start a chest", [&] { backend().Grant(player(), "Chest_17"); }, "tap BoxSlot_1\ntap Start"},
      {"speed a chest up", [&] { GiveStarted("Chest_17", UNLOCKING_CHESTS_KEY, 1.5); }, "tap BoxSlot_1\ntap Now"},
      {"open a chest", [&] { GiveStarted("Chest_17", UNLOCKING_CHESTS_KEY, 3); }, "tap BoxSlot_1"},
      {"start an egg", [&] { backend().Grant(player(), "Egg_5"); }, "tap EggSlot\ntap Start"},
      {"speed an egg up", [&] { GiveStarted("Egg_7", UNLOCKING_EGGS_KEY, 3.5); }, "tap EggSlot\ntap Now"},
      {"hatch an egg", [&] { GiveStarted("Egg_5", UNLOCKING_EGGS_KEY, 3); }, "tap EggSlot"},
      {"the daily chest", [&] { player().statistics[DAILY_KILLS_COUNTER_KEY] = 25; }, "tap Daily"},
      {"an advertisement's chest", [] {}, "tap AdSlot\npause 1\ntap Watch"},
      {"a season's reward", [&] { backend().seasons.End(); }, "wait SeasonRewardPopup 9\ntap Open", true},
      {"a leftover chest", [&] { backend().Grant(player(), "Chest_30"); }, "pause 1", true},
  };
  for (const char* line :
       {"ExecuteScript", "Network error", "Error opening egg", "Error processing inbox message", "GetAdReward"})
    ExpectLog(line);
  Start();
  ASSERT_TRUE(ReachHome());
  ASSERT_TRUE(FramesUntil([&] { return !ChestsOf(backend(), player(), ChestType::Daily).empty(); }));
  auto restart = [&] {
    GameManager::Instance()->RestartGame();
    return Reach(GameStateTag::INIT) && ReachHome();
  };
  for (Case& one : cases) {
    SCOPED_TRACE(one.name);
    std::erase_if(player().inventory, [](auto& item) { return item.ItemClass == "Chest" && item.ItemId != "Chest_1"; });
    std::erase_if(player().inventory, [](auto& item) { return item.ItemClass == "Egg"; });
    for (const char* timers : {UNLOCKING_CHESTS_KEY, UNLOCKING_EGGS_KEY}) player().readOnlyData.erase(timers);
    player().currencies["GS"] = 100;
    one.give();
    for (int attempt = 0; attempt < (one.comesByItself ? 2 : 1); attempt++) {
      backend().faults.Add({.call = "ExecuteCloudScript", .status = 400, .errorCode = 1000, .error = "InvalidParams"});
      ASSERT_TRUE(restart());
      EXPECT_EQ(Play(one.taps), "");
      EXPECT_TRUE(FramesUntil([&] { return IsTold("service_failed"); }, 300)) << attempt;
      ASSERT_TRUE(WatchAll());
      ExpectTheTruth();
    }
    if (one.comesByItself) {
      size_t owned = player().inventory.size();
      ASSERT_TRUE(restart() && WatchAll());
      EXPECT_EQ(player().inventory.size(), owned) << "what has failed twice doesn't begin by itself again";
      Quit();
      FindLocalWorld();
      Start();
      ASSERT_TRUE(ReachHome());
    }
    EXPECT_EQ(Play(one.taps), "");
    ASSERT_TRUE(WatchAll());
    EXPECT_TRUE(WaitingAlerts().empty());
    ExpectTheTruth();
  }
}

TEST_F(ChestsTest, LostAndSlowAnswersChargeAndGiveOnce) {
  ExpectLog("Backend request ExecuteScript");
  Start();
  ASSERT_TRUE(ReachHome());
  player().currencies["GS"] = 100;
  for (const LocalFault& fault : {LocalFault{.ending = "cut"}, LocalFault{.delay = 8}}) {
    SCOPED_TRACE(fault.ending);
    std::erase_if(player().inventory, [](auto& item) { return item.ItemId != "Chest_1" && item.ItemClass != "Monster"; });
    GiveStarted("Chest_17", UNLOCKING_CHESTS_KEY, 1.5);
    GiveStarted("Egg_7", UNLOCKING_EGGS_KEY, 3.5);
    GameManager::Instance()->RestartGame();
    ASSERT_TRUE(Reach(GameStateTag::INIT));
    ASSERT_TRUE(ReachHome());
    for (const char* taps : {"tap BoxSlot_1\ntap Now", "tap EggSlot\ntap Now"}) {
      backend().faults.Add(fault);
      EXPECT_EQ(Play(taps), "");
      ASSERT_TRUE(WatchAll());
      ExpectTheTruth();
    }
    EXPECT_TRUE(WaitingAlerts().empty());
  }
}

TEST_F(ChestsTest, WhoLeavesBeforeTheChestOpensGetsAllOfIt) {
  ASSERT_NO_FATAL_FAILURE(StartWithOneReadyChest());
  backend().faults.Add({.call = "ExecuteCloudScript", .delay = 6});
  EXPECT_EQ(Play("tap BoxSlot_1\npause 1\nback"), "");
  ASSERT_TRUE(FramesUntil([&] { return std::ranges::count(player().inventory, "Chest_17", &ItemInstanceData::ItemId) == 0; }));
  ASSERT_TRUE(WatchAll());
  ExpectTheTruth();
}

TEST_F(ChestsTest, WhatIsOpenedWhileThePhoneSleepsIsThere) {
  ExpectLog("ERROR_GameManagerState");
  ASSERT_NO_FATAL_FAILURE(StartWithOneReadyChest());
  backend().faults.Add({.call = "ExecuteCloudScript", .delay = 3});
  EXPECT_EQ(Play("tap BoxSlot_1"), "");
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::DISCONNECTED_IN_BACKGROUND);
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachHome());
  EXPECT_EQ(Play("may BoxSlot_1"), "");
  ASSERT_TRUE(WatchAll());
  EXPECT_TRUE(WaitingAlerts().empty());
  EXPECT_EQ(std::ranges::count(player().inventory, "Chest_17", &ItemInstanceData::ItemId), 0);
  ExpectTheTruth();
}

TEST_F(ChestsTest, ASeasonsRewardDoesNotCoverTheChestThatThePlayerHasJustOpened) {
  ASSERT_NO_FATAL_FAILURE(StartWithOneReadyChest());
  backend().seasons.End();
  GameManager::Instance()->RestartGame();
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachHome());
  auto ready = std::ranges::find(user().Chests, "17", [](auto& chest) { return chest->Id; });
  ASSERT_NE(ready, user().Chests.end());
  Injector& menu = client.world.First<SceneContext>()->injector();
  menu.Get<IGameUIFacade>()->OpenChestRewardWindow(*ready, {}, client.world.Named("HomeScreen"), {}, true);
  auto isOnTop = [&](const char* popup) {
    Ref<IScreen> top = menu.Get<IPopupManager>()->CurrentPopup();
    return top && top->Name() == popup;
  };
  ASSERT_TRUE(FramesUntil([&] { return isOnTop("ChestOpenWindow"); }));
  EXPECT_FALSE(FramesUntil([&] { return isOnTop("SeasonRewardPopup"); }, 50));
  auto* window = client.world.First<UIChestOpenWindow>();
  ASSERT_TRUE(FramesUntil([&] { return window->OnPointerClick({}), isOnTop("SeasonRewardPopup"); }));
  EXPECT_EQ(Play("tap Open"), "");
  ASSERT_TRUE(WatchAll());
  ExpectTheTruth();
}

TEST_F(ChestsTest, NoChestOpensUnseenOnTheWayBackToABattle) {
  Start();
  ASSERT_TRUE(ReachHome());
  std::unique_ptr<Transport> slow = MakeUdpTransport();
  ASSERT_TRUE(slow->Listen(0));
  player().SetReadOnlyData("ReconnectionData", "arena1@ticket@127.0.0.1:" + std::to_string(slow->port()) + "@room");
  backend().faults.Add({.call = "clientValidateRoom", .times = 0, .body = R"({"valid":true})"});
  backend().Grant(player(), "Chest_30");  // was bought, and would open by itself
  GameManager::Instance()->RestartGame();
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachHome());
  auto isOpened = [&] { return std::ranges::count(player().inventory, "Chest_30", &ItemInstanceData::ItemId) == 0; };
  EXPECT_FALSE(FramesUntil(isOpened, 80)) << "behind the words that lead back to the battle";
}

TEST_F(ChestsTest, NoChestOpensBehindTheWordThatTheLineIsLost) {
  ExpectLog("ERROR_GameManagerState: OnEnter");
  Start();
  ASSERT_TRUE(ReachHome());
  backend().Grant(player(), "Chest_30");  // was bought, and would open by itself
  GameManager::Instance()->RestartGame();
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachHome());
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::SOCIAL_UNKNOWN);
  auto isOpened = [&] { return std::ranges::count(player().inventory, "Chest_30", &ItemInstanceData::ItemId) == 0; };
  EXPECT_FALSE(FramesUntil(isOpened, 80));
  EXPECT_EQ(WaitingAlerts().size(), 1u);
}

/// Listeners must hear of the new chest. Otherwise an older answer about the player's items would remove it again.
TEST_F(ChestsTest, EverybodyHearsOfANewDailyChest) {
  Start();
  ASSERT_TRUE(ReachHome());
  bool isTold = false;
  auto hasCome = [this] {
    return std::ranges::count(user().Chests, ChestType::Daily, [](auto& chest) { return chest->Type; }) > 0;
  };
  ASSERT_FALSE(hasCome());
  user().OnUserdDataChangedEvent.Connect(user(), [&] { isTold |= hasCome(); });
  EXPECT_TRUE(FramesUntil(hasCome));
  EXPECT_TRUE(isTold);
  user().OnUserdDataChangedEvent.Disconnect(&user());
}

TEST_F(ChestsTest, NobodyIsToldOfAnothersDailyChestOrEgg) {
  Start();
  ASSERT_TRUE(ReachHome());
  ASSERT_TRUE(FramesUntil([this] { return user().Chests.size() > 0; }, 100));
  GiveStarted("Egg_7", UNLOCKING_EGGS_KEY, 1);
  DateTime soon = Clock().LocalNow() + TimeSpan::Minutes(10);
  auto isPending = [](const std::string& part) {
    return Prefs().GetText("PendingChestNotifications").find(part) != std::string::npos;
  };
  std::string theirs = WriteJson(soon).Text();
  Ref<IPushNotificationService> notifications = ProjectContext::Instance().injector().Get<IPushNotificationService>();
  notifications->AddDailyChestNotification(soon);
  notifications->AddEggNotification(soon);
  EXPECT_TRUE(isPending(theirs)) << "as another player of this phone leaves it";
  GameManager::Instance()->RestartGame();
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachHome());
  EXPECT_TRUE(FramesUntil([&] { return !isPending(theirs) && isPending("\"Egg\""); }, 100)) << "only the own egg's is left";
}

TEST_F(ChestsTest, EveryHatchingEggIsAnnounced) {
  for (const char* line : {"Backend request ClientAuthenticate failed", "ERROR_GameManagerState: OnEnter"}) ExpectLog(line);
  auto isAnnounced = [] { return Prefs().GetText("PendingChestNotifications").find("\"Egg\"") != std::string::npos; };
  Start();
  ASSERT_TRUE(ReachHome());
  player().currencies["GS"] = 100;
  GiveStarted("Egg_7", UNLOCKING_EGGS_KEY, 3.5);
  backend().Grant(player(), "Egg_5");
  GameManager::Instance()->RestartGame();
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachHome());
  ASSERT_TRUE(FramesUntil(isAnnounced, 100));

  Quit();
  FindLocalWorld();
  backend().faults.Add({.call = "LoginWithAndroidDeviceID", .times = 6, .ending = "cut"});
  Start();
  ASSERT_TRUE(FramesUntil([] { return !WaitingAlerts().empty(); }));
  EXPECT_TRUE(isAnnounced()) << "who can't reach the backend may close the game now";
  std::exchange(WaitingAlerts(), {}).front().answer.Set(0);
  ASSERT_TRUE(ReachHome());
  EXPECT_EQ(Play("tap EggSlot\ntap Now"), "");
  ASSERT_TRUE(WatchAll());
  EXPECT_TRUE(isAnnounced()) << "the next egg hatches";
}

TEST_F(ChestsTest, WhatOpensLateSaysSo) {
  StartWithOneReadyChest();
  GiveStarted("Egg_5", UNLOCKING_EGGS_KEY, 3);
  GameManager::Instance()->RestartGame();
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachHome());
  for (const char* slot : {"BoxSlot_1", "EggSlot"}) {
    backend().faults.Add({.call = "ExecuteCloudScript", .delay = 12});
    EXPECT_EQ(Play(std::string("tap ") + slot + "\nwait Waiting 9"), "");
    EXPECT_TRUE(WatchAll());
  }
  backend().faults.Add({.call = "ExecuteCloudScript", .delay = 12});
  EXPECT_EQ(Play("tap AdSlot\npause 1\ntap Watch"), "");
  EXPECT_EQ(Play("wait Watch/Busy 5"), "");
  EXPECT_TRUE(WatchAll());
}

TEST_F(ChestsTest, WhileNobodyTellsOfFreeChestsTheirSlotWaits) {
  Start();
  ASSERT_TRUE(ReachHome());
  EXPECT_EQ(Play("wait AdSlot/Locked 5"), "");
  user().AdChestPeriodicQueueData.reset();  // as after an answer that was lost
  EXPECT_EQ(Play("wait AdSlot/Busy 5"), "");
}
