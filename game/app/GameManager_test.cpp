#include "game/app/ClientTest.h"
#include "game/base/LoadingScreenManager.h"

namespace {
/// A state that chooses the next one at once.
class PassingState : public GameManagerStateBase {
 public:
  PassingState(GameStateTag tag, GameStateTag next, std::optional<LoadingMilestones> milestone)
      : m_tag(tag), m_next(next), m_milestone(milestone) {}
  GameStateTag Tag() const override { return m_tag; }

 private:
  void OnEnter() override {
    if (m_milestone) GameEvents().OnGameLoadingMilestoneEvent(*m_milestone);
    machine().GoToState(m_next);
  }
  GameStateTag m_tag, m_next;
  std::optional<LoadingMilestones> m_milestone;
};

class InitState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::INIT; }

 private:
  void OnEnter() override { Start().Forget(); }
  Task<> Start() {
    Task<> shown = LoadingScreenManager::Instance().Show();
    GameEvents().OnGameLoadingMilestoneEvent(LoadingMilestones::LOCALIZATION_ASSETS);
    machine().GoToState(GameStateTag::AUTHENTICATION);
    co_await shown;
    machine().StartLoadingMenu();
  }
};

class AssetsState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::LOAD_GAME_ASSETS; }

 private:
  void OnEnter() override {
    GameEvents().OnGameLoadingMilestoneEvent(LoadingMilestones::GAME_ASSETS);
    machine().NotifyDataAndSystemsReady(GameStatusCode::OK);
  }
};

/// A state that stays, and doesn't say that the menu may begin.
class MenuState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::IN_MENU; }
};

class ErrorState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::ERROR; }

 private:
  void OnEnter() override { Ask().Forget(); }
  Task<> Ask() {
    std::string cause(NameOf(machine().GetLastNetError()));
    std::vector<std::string> buttons{"Retry"};
    co_await Alert("Connection lost", cause, buttons);
    machine().RestartGame();
  }
};

ClientStateMachine::States MakePassingStates() {
  ClientStateMachine::States states;
  auto pass = [&](GameStateTag tag, GameStateTag next, std::optional<LoadingMilestones> milestone) {
    states.push_back(Make<PassingState>(tag, next, milestone));
  };
  states.push_back(Make<InitState>());
  pass(GameStateTag::AUTHENTICATION, GameStateTag::CLIENT_GAMEDATA_RETRIEVAL, LoadingMilestones::AUTHENTICATED);
  pass(GameStateTag::CLIENT_GAMEDATA_RETRIEVAL, GameStateTag::SYSTEM_AVAILABILITY_CHECK, LoadingMilestones::DATA_RETRIEVED);
  pass(GameStateTag::SYSTEM_AVAILABILITY_CHECK, GameStateTag::CONTENT_UPDATE, LoadingMilestones::SYSTEM_AVAILABILITY_CHECKED);
  pass(GameStateTag::CONTENT_UPDATE, GameStateTag::LOAD_GAME_ASSETS, LoadingMilestones::CONTENT_UPDATE);
  states.push_back(Make<AssetsState>());
  states.push_back(Make<MenuState>());
  states.push_back(Make<ErrorState>());
  return states;
}

/// The states do nothing but choose the next one, so that only the state machine is tested.
struct GameManagerTest : ClientTest {
  GameManagerTest() {
    GameManager::makeStates = MakePassingStates;
    Files().cache.Write("scenes/Menu.scene", "SceneContext Context\nObject Menu\n");  // replaces the real menu
    Assets().catalogue.AddFolder(Files().cache.Path("scenes"));
  }
  bool ReachMenu() { return Reach(GameStateTag::IN_MENU); }
  bool Run() {
    Start();
    return ReachMenu();
  }
};
}  // namespace

TEST_F(GameManagerTest, GoesThroughItsStatesOneSwitchAFrame) {
  std::vector<std::string> switches;
  ASSERT_TRUE(Run());
  for (const std::string& line : LoggedLines())
    if (line.starts_with("[GameManagerState] - OnEnter ")) switches.push_back(line.substr(29));
  EXPECT_EQ(switches, (std::vector<std::string>{"INIT", "AUTHENTICATION", "CLIENT_GAMEDATA_RETRIEVAL",
                                                "SYSTEM_AVAILABILITY_CHECK", "CONTENT_UPDATE", "LOAD_GAME_ASSETS", "IN_MENU"}));
  EXPECT_EQ(GameManager::Instance()->LoadingProgress(), 1);
  EXPECT_EQ(client.world.sceneName(), "Menu");

  machine().GoToState(GameStateTag::AUTHENTICATION);
  machine().GoToState(GameStateTag::IN_MENU);  // the last call counts, but this state isn't entered again
  client.world.Frame(0.1);
  EXPECT_EQ(machine().CurrentStateTag(), GameStateTag::IN_MENU);
  EXPECT_EQ(machine().NextStateTag(), GameStateTag::IN_MENU);
}

TEST_F(GameManagerTest, ALostConnectionLeadsToTheErrorAndARestartToANewMachine) {
  ASSERT_TRUE(Run());
  Ref<GameManager> manager = GameManager::Instance();
  Ref<Injector> injector = &ProjectContext::Instance().injector();
  Ref<ClientStateMachine> old = &machine();
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::SOCIAL_UNKNOWN);
  client.world.Frame(0.1);
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::DISCONNECTED_FROM_GAMESERVER);
  ASSERT_TRUE(FramesUntil([] { return !WaitingAlerts().empty(); }));
  EXPECT_EQ(machine().GetLastNetError(), NetErrorCode::SOCIAL_UNKNOWN);
  machine().NotifyDataAndSystemsReady(GameStatusCode::OK);
  machine().NotifyDataAndSystemsReady(GameStatusCode::OK);
  client.world.Frame(0.1);
  EXPECT_EQ(machine().CurrentStateTag(), GameStateTag::ERROR);  // an error can only be left by a restart

  WaitingAlerts().front().answer.Set(0);
  ASSERT_TRUE(ReachMenu());
  EXPECT_EQ(manager, GameManager::Instance());
  EXPECT_EQ(injector, &ProjectContext::Instance().injector());
  EXPECT_FALSE(old);
  EXPECT_EQ(machine().GetLastError(), GameStatusCode::OK);
}

TEST_F(GameManagerTest, ARestartEndsWhatTheOldRunHadBegun) {
  std::string scenes;
  Owner owner;
  client.world.sceneLoaded.Connect(owner, [&](const std::string& name) { scenes += name + " "; });
  Start();
  ASSERT_TRUE(Reach(GameStateTag::LOAD_GAME_ASSETS));
  FramesUntil([] { return false; }, 5);  // the menu waits until the loading screen has been visible long enough
  GameManager::Instance()->RestartGame();
  ASSERT_TRUE(FramesUntil([&] { return scenes.ends_with("Menu "); }));
  EXPECT_EQ(scenes, "Bootstrap Bootstrap Menu ");
  EXPECT_TRUE(ReachMenu());
}

TEST_F(GameManagerTest, AHundredRestartsLeaveNothingBehind) {
  ASSERT_TRUE(Run());
  struct Counts {
    size_t objects, waiting, quality, milestones, shown;
    bool operator==(const Counts&) const = default;
  };
  auto count = [&] {
    return Counts{
        client.world.objectCount(), MainLoop::Get().WaitingCount(), GameEvents().ConnectionQualityChanged.Listeners().size(),
        GameEvents().OnGameLoadingMilestoneEvent.Listeners().size(), LoadingScreenManager::Instance().OnShow.Listeners().size()};
  };
  client.world.Frame(0.1);
  Counts before = count();
  for (int i = 0; i < 100; i++) {
    Ref<ClientStateMachine> old = &machine();
    GameManager::Instance()->RestartGame();
    GameManager::Instance()->RestartGame();  // the second call has no effect
    ASSERT_TRUE(FramesUntil([&] { return !old; }));
    ASSERT_TRUE(ReachMenu());
  }
  client.world.Frame(0.1);
  EXPECT_EQ(count(), before);
}

TEST_F(ClientTest, AllMessagesAreReadAsTheyAreWritten) { EXPECT_EQ(NetRegistry::Disagreeing(), ""); }

TEST_F(GameManagerTest, AFailedStartSaysWhatIsMissing) {
  ExpectLog("The game cannot start: there is no backend client called \"NOBODY\"");
  GameConfig::ONLINE_SERVICE_NAME = "NOBODY";
  Start();
  ASSERT_TRUE(FramesUntil([] { return !WaitingAlerts().empty(); }));
  EXPECT_NE(WaitingAlerts().front().text.find("NOBODY"), std::string::npos);
}
