#include "game/app/GameManager.h"

#include <fstream>
#include <unistd.h>

#include "engine/base/MainLoop.h"
#include "engine/device/Alert.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Stage.h"
#include "game/app/classes.h"
#include "game/base/GameConfig.h"
#include "game/base/LoadingScreenManager.h"
#include "game/base/classes.h"

namespace {
/// Starts the client from its first scene, with content of its own that needs no pictures.
struct GameManagerTest : testing::Test {
  std::filesystem::path folder = std::filesystem::temp_directory_path() / ("app" + std::to_string(getpid()));
  Stage stage;

  GameManagerTest() {
    RegisterTemplateLoaders();
    RegisterBaseClasses();
    RegisterAppClasses();
    std::filesystem::create_directories(folder);
    Write("Bootstrap.scene", "GameManager GameManager\nBootStrap BootStrap  m_loadingScreenReference=LoadingScreen\n");
    Write("Menu.scene", "SceneContext Context\nObject Menu\n");
    Write("ProjectContext.template", "ProjectContext ProjectContext  Installers=[S]\n  VHServicesInstaller S\n");
    Write("LoadingScreen.template",
          "Canvas LoadingScreen\n  + LoadingScreenManager  backgroundImage=Background\n  Image Background\n");
    Assets().catalogue.AddFolder(folder);
  }
  ~GameManagerTest() {
    std::filesystem::remove_all(folder);
    GameConfig::Reset();
    ResetGameEvents();
    WaitingAlerts().clear();
  }
  void Write(const std::string& name, const std::string& text) { std::ofstream(folder / name) << text; }
  bool FramesUntil(const std::function<bool()>& condition) {
    for (int i = 0; i < 2000 && !condition(); i++) {
      Task<> worker = OnWorker([] {});
      MainLoop::Get().RunUntil([&] { return worker.Done(); }, 10);
      stage.world.Frame(0.1);
    }
    return condition();
  }
  bool ReachMenu() {
    return FramesUntil(
        [] { return GameManager::Instance() && GameManager::Instance()->CurrentState() == GameStateTag::IN_MENU; });
  }
  bool Start() {
    ExpectLog("Couldn't download loading screen background");
    stage.world.LoadScene("Bootstrap");
    return ReachMenu();
  }
  ClientStateMachine& machine() { return GameManager::Instance()->machine(); }
};
}  // namespace

TEST_F(GameManagerTest, GoesThroughItsStatesOneSwitchAFrame) {
  std::vector<std::string> switches;
  ASSERT_TRUE(Start());
  for (const std::string& line : LoggedLines())
    if (line.starts_with("[GameManagerState] - OnEnter ")) switches.push_back(line.substr(29));
  EXPECT_EQ(switches, (std::vector<std::string>{"INIT", "AUTHENTICATION", "CLIENT_GAMEDATA_RETRIEVAL",
                                                "SYSTEM_AVAILABILITY_CHECK", "CONTENT_UPDATE", "LOAD_GAME_ASSETS", "IN_MENU"}));
  EXPECT_EQ(GameManager::Instance()->LoadingProgress(), 1);
  EXPECT_EQ(stage.world.sceneName(), "Menu");

  machine().GoToState(GameStateTag::AUTHENTICATION);
  machine().GoToState(GameStateTag::IN_MENU);  // the last one counts; the present state isn't entered again
  stage.world.Frame(0.1);
  EXPECT_EQ(machine().CurrentStateTag(), GameStateTag::IN_MENU);
  EXPECT_EQ(machine().NextStateTag(), GameStateTag::IN_MENU);
}

TEST_F(GameManagerTest, ALostConnectionLeadsToTheErrorAndARestartToANewMachine) {
  ASSERT_TRUE(Start());
  Ref<GameManager> manager = GameManager::Instance();
  Ref<Injector> injector = &ProjectContext::Instance().injector();
  Ref<ClientStateMachine> old = &machine();
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::SOCIAL_UNKNOWN);
  ASSERT_TRUE(FramesUntil([] { return !WaitingAlerts().empty(); }));
  EXPECT_EQ(machine().GetLastNetError(), NetErrorCode::SOCIAL_UNKNOWN);
  machine().NotifyDataAndSystemsReady(GameStatusCode::OK);
  machine().NotifyDataAndSystemsReady(GameStatusCode::OK);
  stage.world.Frame(0.1);
  EXPECT_EQ(machine().CurrentStateTag(), GameStateTag::ERROR);  // only a restart leads out

  WaitingAlerts().front().answer.Set(0);
  ASSERT_TRUE(ReachMenu());
  EXPECT_EQ(manager, GameManager::Instance());
  EXPECT_EQ(injector, &ProjectContext::Instance().injector());
  EXPECT_FALSE(old);
  EXPECT_EQ(machine().GetLastError(), GameStatusCode::OK);
}

TEST_F(GameManagerTest, AHundredRestartsLeaveNothingBehind) {
  ASSERT_TRUE(Start());
  struct Counts {
    size_t objects, waiting, quality, milestones, shown;
    bool operator==(const Counts&) const = default;
  };
  auto count = [&] {
    return Counts{
        stage.world.objectCount(), MainLoop::Get().WaitingCount(), GameEvents().ConnectionQualityChanged.Listeners().size(),
        GameEvents().OnGameLoadingMilestoneEvent.Listeners().size(), LoadingScreenManager::Instance().OnShow.Listeners().size()};
  };
  stage.world.Frame(0.1);
  Counts before = count();
  for (int i = 0; i < 100; i++) {
    Ref<ClientStateMachine> old = &machine();
    GameManager::Instance()->RestartGame();
    GameManager::Instance()->RestartGame();  // does nothing more
    ASSERT_TRUE(FramesUntil([&] { return !old; }));
    ASSERT_TRUE(ReachMenu());
  }
  stage.world.Frame(0.1);
  EXPECT_EQ(count(), before);
}

TEST_F(GameManagerTest, AFailedStartSaysWhatIsMissing) {
  std::filesystem::remove(folder / "ProjectContext.template");
  ExpectLog("The game cannot start: the template \"ProjectContext\" cannot be used");
  stage.world.LoadScene("Bootstrap");
  ASSERT_TRUE(FramesUntil([] { return !WaitingAlerts().empty(); }));
  EXPECT_NE(WaitingAlerts().front().text.find("ProjectContext"), std::string::npos);
}
