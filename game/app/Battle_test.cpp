// Tests the way from the menu into a battle and back.
#include "game/battle/Battle.h"

#include "engine/device/App.h"
#include "game/app/ClientTest.h"
#include "game/battle-view/BattleView.h"
#include "game/battle-view/hud/UISkillButton.h"
#include "game/battle/BattleUtils.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"
#include "game/data/MainMenuManager.h"

namespace {
struct BattleTest : ClientTest {
  BattleTest() { MainMenuManager::ClearLoadingProgress(); }
  bool ReachMenu() {
    return FramesUntil([] { return MainMenuManager::DataRetrieved; });
  }
  void FindMatch() {
    Injector& services = ProjectContext::Instance().injector();
    services.Get<IMatchmakingService>()->StartMatchmaking(services.Get<UserData>()->SessionToken, 1, "", 0, false);
  }
  /// The player has an unfinished battle on this game server, and the matchmaker always says that it goes on.
  void LeaveBattleOn(uint16_t port) {
    LocalBackend& backend = localWorld->backend;
    LocalPlayer& player = *backend.players.Find(ProjectContext::Instance().injector().Get<UserData>()->PlayerId);
    player.SetReadOnlyData("ReconnectionData", "arena1@ticket@127.0.0.1:" + std::to_string(port) + "@room");
    backend.faults.Add({.call = "clientValidateRoom", .times = 0, .body = R"({"valid":true})"});
  }
  bool ReachArena() {
    return FramesUntil([this] { return machine().CurrentStateTag() == GameStateTag::IN_BATTLE; });
  }
};
/// Presses the first button of a skill that can be used.
void Fight(World& world) {
  for (UISkillButton* button : world.All<UISkillButton>())
    if (button->Skill() && button->Skill()->CanBeUsed() == SkillAvailability::AVAILABLE)
      return button->object->Get<Button>()->click();
}

/// Gives the name of a trainer's present movement. Side 0 is the player's.
std::string TrainerDoes(World& world, size_t side) {
  BattleView* view = world.First<BattleView>();
  Animator* animator = view ? view->TrainerOf(side).Animator() : nullptr;
  return animator ? animator->State().state : "";
}
}  // namespace

TEST_F(BattleTest, TrainersCommandTheirMonstersAndShowHowItEnded) {
  Start();
  ASSERT_TRUE(ReachMenu());
  FindMatch();
  ASSERT_TRUE(ReachArena());
  bool commanded[2]{};
  std::optional<BattleResult> result;
  ASSERT_TRUE(FramesUntil([&] {
    Fight(client.world);
    for (size_t side : {0, 1}) commanded[side] |= TrainerDoes(client.world, side).starts_with("BattleCommand");
    if (Battle* battle = client.world.First<Battle>()) result = battle->CurrentBattleResult();
    return result.has_value();
  }));
  EXPECT_TRUE(commanded[0] && commanded[1]);
  auto ending = [&](int team) {
    return *result == BattleResult::Draw ? "Draw" : Battle::IsWinner(team, result) ? "Win" : "Lose";
  };
  EXPECT_TRUE(
      FramesUntil([&] { return TrainerDoes(client.world, 0) == ending(0) && TrainerDoes(client.world, 1) == ending(1); }));
}

TEST_F(BattleTest, AFightIsPaid) {
  Start();
  ASSERT_TRUE(ReachMenu());
  auto player = [] { return ProjectContext::Instance().injector().Get<UserData>(); };
  int fights = player()->TotalBattles;
  FindMatch();
  ASSERT_TRUE(ReachArena());
  std::optional<BattleResult> result;
  bool hasCast = false;
  ASSERT_TRUE(FramesUntil([&] {
    Fight(client.world);
    Player* own = BattleUtils::GetLocalPlayer();
    hasCast |= own && own->Monster() && own->Monster()->LastSkillExecuted();
    if (Battle* battle = client.world.First<Battle>()) result = result ? result : battle->CurrentBattleResult();
    return result.has_value();
  }));
  EXPECT_TRUE(hasCast);
  int gold = player()->Gold();
  // Nobody taps on the result, so the game server closes the room when its time is over.
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachMenu());
  EXPECT_EQ(player()->TotalBattles, fights + (*result == BattleResult::Draw ? 0 : 1));
  EXPECT_EQ(player()->Gold() > gold, Battle::IsWinner(0, result));
}

TEST_F(BattleTest, AMatchLeadsToTheArenaAndItsEndBackToTheMenu) {
  Start();
  ASSERT_TRUE(ReachMenu());
  FindMatch();
  ASSERT_TRUE(ReachArena());
  EXPECT_EQ(client.world.sceneName(), "Academy");
  localWorld->games->EndRooms(true);
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachMenu());
  EXPECT_EQ(client.world.sceneName(), "Menu");

  ExpectLog("ERROR_GameManagerState: OnEnter: NETWORK_ERROR - DISCONNECTED_FROM_GAMESERVER");
  FindMatch();
  ASSERT_TRUE(FramesUntil([] { return TheGameManager().IsClientConnected(); }));
  localWorld->games->EndRooms(true);
  EXPECT_TRUE(FramesUntil([] { return !WaitingAlerts().empty(); }, 300)) << "who still waits for the arena must be told";
}

TEST_F(BattleTest, AGameServerThatNeverSaysWelcomeIsToldAndTheNextMatchWorks) {
  Start();
  ASSERT_TRUE(ReachMenu());
  std::unique_ptr<Transport> mute = MakeUdpTransport();
  ASSERT_TRUE(mute->Listen(0));
  ExpectLog("The connection ends: the server doesn't answer");
  ExpectLog("ERROR_GameManagerState: OnEnter: NETWORK_ERROR - DISCONNECTED_FROM_GAMESERVER");
  GameManager::Instance()->JoinGameServer("127.0.0.1", mute->port(), "ticket", "arena");
  ASSERT_TRUE(FramesUntil([&] {
    TransportEvent event;
    while (mute->Next(event)) continue;
    return !WaitingAlerts().empty();
  }));
  WaitingAlerts().front().answer.Set(0);
  ASSERT_TRUE(Reach(GameStateTag::IN_MENU));
  ASSERT_TRUE(ReachMenu());
  FindMatch();
  EXPECT_TRUE(ReachArena());
}

TEST_F(BattleTest, ABrokenLineEndsTheSearch) {
  Start();
  ASSERT_TRUE(ReachMenu());
  localWorld->matchmaker.secondsUntilBot = 1000;
  auto isLogged = [](const char* text) {
    return std::ranges::any_of(LoggedLines(), [&](const std::string& line) { return line.find(text) != line.npos; });
  };
  ASSERT_TRUE(FramesUntil([this] { return client.world.Named("BattleButton"); }));
  ASSERT_TRUE(FramesUntil([&] {
    client.world.Named("BattleButton")->Get<Button>()->click();
    return isLogged("searches for a match");
  }));
  ExpectLog("ERROR_GameManagerState: OnEnter");
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::SOCIAL_UNKNOWN);
  EXPECT_TRUE(FramesUntil([&] { return isLogged("searches no more"); }, 300)) << "while the alert still shows";
}

TEST_F(BattleTest, NoSearchBeginsBehindTheWordThatTheLineIsLost) {
  Start();
  ASSERT_TRUE(ReachMenu());
  ASSERT_TRUE(FramesUntil([this] { return client.world.Named("BattleButton"); }));
  FramesUntil([] { return false; }, 20);
  client.world.Named("BattleButton")->Get<Button>()->click();
  ExpectLog("ERROR_GameManagerState: OnEnter");
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::SOCIAL_UNKNOWN);
  auto isSearching = [] {
    return std::ranges::any_of(LoggedLines(), [](auto& line) { return line.find("searches for a match") != line.npos; });
  };
  EXPECT_FALSE(FramesUntil(isSearching, 50)) << "an opponent would wait in vain";
  std::exchange(WaitingAlerts(), {}).front().answer.Set(0);
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachMenu());
  EXPECT_TRUE(FramesUntil([&] {
    if (Object* battle = client.world.Named("BattleButton")) battle->Get<Button>()->click();
    return isSearching();
  }));
}

TEST_F(BattleTest, AnUnfinishedBattleWhoseServerIsSilentIsTriedWhileItMayGoOn) {
  Start();
  ASSERT_TRUE(ReachMenu());
  std::unique_ptr<Transport> mute = MakeUdpTransport();
  ASSERT_TRUE(mute->Listen(0));
  LeaveBattleOn(mute->port());
  ExpectLog("The connection ends: the server doesn't answer");
  ExpectLog("ERROR_GameManagerState: OnEnter: NETWORK_ERROR - DISCONNECTED_FROM_GAMESERVER");
  GameManager::Instance()->RestartGame();
  for (bool isOver : {false, true}) {
    ASSERT_TRUE(FramesUntil([&] {
      TransportEvent event;
      while (mute->Next(event)) continue;
      return !WaitingAlerts().empty();
    }));
    if (isOver) FramesUntil([] { return false; }, 750);  // then a battle waits for nobody
    std::exchange(WaitingAlerts(), {}).front().answer.Set(0);
  }
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachMenu());
  EXPECT_FALSE(FramesUntil([] { return !WaitingAlerts().empty() || TheGameManager().IsClientConnected(); }, 300));
}

TEST_F(BattleTest, WhomTheGameServerSendsAwayStaysInTheMenu) {
  Start();
  ASSERT_TRUE(ReachMenu());
  LeaveBattleOn(localWorld->matchmaker.gameServerPort);
  GameManager::Instance()->RestartGame();
  ASSERT_TRUE(ReachArena());
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachMenu());
  EXPECT_FALSE(FramesUntil([] { return TheGameManager().IsClientConnected(); }, 100));
}

/// The game server gives up players who were away too long. When they return, the game joins the battle again.
TEST_F(BattleTest, WhoSleptTooLongIsBackInTheBattleAtOnce) {
  Start();
  ASSERT_TRUE(ReachMenu());
  FindMatch();
  ASSERT_TRUE(ReachArena());
  ExpectLog("ERROR_GameManagerState: OnEnter: NETWORK_ERROR - DISCONNECTED_IN_BACKGROUND");
  Ref<UserData> player = ProjectContext::Instance().injector().Get<UserData>();
  for (bool hasLineNoticed : {false, true}) {
    SCOPED_TRACE(hasLineNoticed);
    ASSERT_TRUE(FramesUntil([&] { return player->roomInDoubt.empty(); }));  // the server has let the player in
    App().SetPaused(true);
    Clock().Advance(TimeSpan::Seconds(20));
    if (hasLineNoticed) GameManager::Instance()->client().Stop();
    App().SetPaused(false);
    ASSERT_TRUE(Reach(GameStateTag::INIT));
    ASSERT_TRUE(ReachArena());
    EXPECT_TRUE(WaitingAlerts().empty());
  }
}

TEST_F(BattleTest, ALostGameServerIsToldAndARetryLeadsToTheMenu) {
  Start();
  ASSERT_TRUE(ReachMenu());
  ExpectLog("ERROR_GameManagerState: OnEnter: NETWORK_ERROR - DISCONNECTED_FROM_GAMESERVER");
  for (BattleStates moment : {BattleStates::INIT, BattleStates::PREBATTLE, BattleStates::INBATTLE, BattleStates::AFTERMATCH}) {
    SCOPED_TRACE(NameOf(moment));
    FindMatch();
    ASSERT_TRUE(FramesUntil([&] {
      Battle* battle = client.world.First<Battle>();
      if (moment == BattleStates::INIT) return TheGameManager().IsClientConnected();
      return machine().CurrentStateTag() == GameStateTag::IN_BATTLE && battle && battle->CurrentState() == moment;
    }));
    localWorld->games->EndRooms(false);
    ASSERT_TRUE(FramesUntil([] { return !WaitingAlerts().empty(); }));
    std::exchange(WaitingAlerts(), {}).front().answer.Set(0);
    ASSERT_TRUE(Reach(GameStateTag::IN_MENU));
    ASSERT_TRUE(ReachMenu());
  }
}
