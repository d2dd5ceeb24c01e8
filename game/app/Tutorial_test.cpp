// Plays the tutorial with taps, as a new player does.
#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/render/world/Camera.h"
#include "engine/ui/AlertWindow.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/driver/Driver.h"
#include "game/app/ClientTest.h"
#include "game/app/WithoutSocketsTest.h"
#include "game/battle/BattleUtils.h"
#include "game/data/UserData.h"
#include "game/ui/framework/registry/ScreenRegistry.h"
#include "game/ui/framework/screens/ScreenContracts.h"
#include "game/ui/framework/widgets/UIWindowBase.h"

namespace {
// The tutorial's parts, as scripts of taps.
const std::string toFirstMonster = "until StartButton 20 Bubble\n tap StartButton\n tap Accept\n";
const std::string toTrainersRoom = "until CharacterCreationScreen 20 Bubble\n";
const std::string nameTrainer = "pause 1\n type Nick Mika\n pause 2\n tap Next\n";
const std::string toFirstLesson = "until BattleButton 20 Bubble\n tap BattleButton\n wait Hand 20\n";

struct TutorialTest : ClientTest {
  TutorialTest() {
    localWorld->backend.hasBeginners = true;
    MainMenuManager::ClearLoadingProgress();
    client.canvases.SetScreen({1600, 900});
    Start();
  }
  /// Runs a script of taps. Gives what went wrong, or an empty text.
  std::string Play(const std::string& script) {
    Driver driver(client, ReadDriveScript(script, "script"));
    Task<> playing = driver.Run();
    FramesUntil(
        [&] {
          WaitForWorkers();
          Clock().Advance(TimeSpan::Seconds(0.05));  // lets chests and eggs get ready
          return playing.Done();
        },
        20000, 0.05);
    Clock().Reset();
    return driver.Failure();
  }
  std::string Step() {
    const auto& players = localWorld->backend.players.All();
    return players.empty() ? std::string() : players.begin()->second.ReadOnlyData("TutorialStep");
  }
  /// Kills the program every 25 seconds, whatever the player is doing.
  void LiveInPieces(int mostLives) {
    ExpectLog("");  // interrupted connections may leave any warning
    for (int life = 0; life < mostLives && Step() != "DONE"; life++) {
      for (int i = 0; i < 5 && Step() != "DONE"; i++) Follow();
      Quit();
      FindLocalWorld();
      MainMenuManager::ClearLoadingProgress();
      Start();
    }
    LogError("the end");
  }
  void PlayWithFaults(LocalFault fault, const char* until);
  /// Does what the guide shows for five seconds.
  void Follow() {
    if (!WaitingAlerts().empty()) std::exchange(WaitingAlerts(), {}).front().answer.Set(0);
    auto shows = [this](const char* name) {
      Object* found = client.world.Named(name);
      return found && found->IsActive();
    };
    if (shows("CharacterCreationScreen")) Play("type \"Nick\" \"Mika\"");
    if (shows("Drag")) Play("drag \"TeamElement_InBattle\" \"DamageInfos/MyNumbers\"");
    std::string names =
        R"("Accept" "Bubble" "StartButton" "Next" "End/Leave" "BattleButton" "BoxSlot_1" "EggSlot" "Buttons/Skills")"
        R"( "Skill1" "Skill2" "Skill3" "Open" "ChestOpenWindow" "EggHatchWindow" "MonsterLevelUpWindow" "ReRollConfirmationPopup/Roll" "Keep")";
    if (shows("Hand"))
      names += R"( "Buttons/Team" "MonsterTeamNavButton" "Place1" "Place2" "LevelUpButton" "CustomizationButton" "First/Roll")"
               R"( "BattleScreenNavButton" "WardrobeButton" "f_cap_red")";
    Play("until \"Nothing\" 5 " + names);
  }
};
}  // namespace

TEST_F(TutorialTest, LONG_WhoIsInterruptedGoesOnThere) {
  LiveInPieces(4);
  EXPECT_NE(Step(), "BATTLE_ATTACK");
}

TEST_F(TutorialTest, LONG_WhoIsInterruptedAgainAndAgainGetsToTheEnd) {
  LiveInPieces(90);
  EXPECT_EQ(Step(), "DONE");
}

/// Lets the first calls of each kind fail. The answer may be lost though the backend has done its work, or the backend refuses or
/// is slow.
void TutorialTest::PlayWithFaults(LocalFault fault, const char* until) {
  ExpectLog("");
  for (const char* call : {"ExecuteCloudScript", "ExecuteFunction", "clientCreateTicket", "clientMatchmake"}) {
    fault.call = call;
    localWorld->backend.faults.Add(fault);
  }
  for (int i = 0; i < 600 && Step() != until; i++) Follow();
  EXPECT_EQ(Step(), until);
}

TEST_F(TutorialTest, LostAnswersStopNobody) { PlayWithFaults({.times = 2, .ending = "cut"}, "LEVEL_UP"); }
TEST_F(TutorialTest, LONG_LostAnswersStopNobodyEver) { PlayWithFaults({.times = 12, .ending = "cut"}, "DONE"); }
TEST_F(TutorialTest, LONG_RefusalsStopNobody) { PlayWithFaults({.times = 12, .status = 503}, "DONE"); }
TEST_F(TutorialTest, LONG_SlownessStopsNobody) { PlayWithFaults({.times = 6, .delay = 0.3}, "DONE"); }

/// The function hangs once before the backend has done its work, and once afterwards.
TEST_F(TutorialTest, FunctionsThatHangHoldNobodyForLongerThanAMinute) {
  ExpectLog("");
  WithoutSockets direct(localWorld);
  localWorld->backend.faults.Add({.call = "ExecuteCloudScript", .times = 0, .status = 503, .ending = "silent"});
  ASSERT_EQ(Play(toFirstMonster), "");
  ASSERT_TRUE(FramesUntil([] { return !WaitingAlerts().empty(); }, 61, 1)) << "there is no monster";
  localWorld->backend.faults.Clear();
  std::exchange(WaitingAlerts(), {})[0].answer.Set(0);  // the game starts again
  ASSERT_EQ(Play(toFirstMonster + toTrainersRoom), "");
  localWorld->backend.faults.Add({.call = "ExecuteFunction", .times = 0, .ending = "silent"});
  Play(nameTrainer);
  Button& next = *client.world.Named("Next")->Get<Button>();
  EXPECT_FALSE(next.interactable());
  ASSERT_TRUE(FramesUntil([&] { return next.interactable(); }, 61, 1)) << "it isn't known whether the trainer is made";
  localWorld->backend.faults.Clear();
  localWorld->backend.faults.Add({.call = "clientCreateTicket", .times = 0, .delay = 0.1, .body = "{}"});
  ASSERT_EQ(Play("tap Next\n until BattleButton 20 Bubble\n tap BattleButton\n pause 20"), "");
  ASSERT_FALSE(WaitingAlerts().empty()) << "the matchmaker refuses again and again";
  localWorld->backend.faults.Clear();
  localWorld->backend.faults.Add({.call = "clientMatchmake", .times = 0, .body = R"({"Status":4})"});
  std::exchange(WaitingAlerts(), {})[0].answer.Set(0);
  ASSERT_EQ(Play("pause 5"), "");
  ASSERT_TRUE(FramesUntil([] { return !WaitingAlerts().empty(); }, 65, 1)) << "nobody comes to the lesson";
  localWorld->backend.faults.Clear();
  std::exchange(WaitingAlerts(), {})[0].answer.Set(0);
  EXPECT_EQ(Play("wait Hand 20"), "");
}

/// The guide asks which monster the player wants, and a tap on a monster answers that.
TEST_F(TutorialTest, WhoTapsAMonsterSeesThatOneFirst) {
  ASSERT_EQ(Play("wait \"Bubble\" 12\n pause 2\n tap \"Bubble\"\n pause 2"), "");
  Camera& eye = *client.world.Named("Yard")->Child("Eye")->Get<Camera>();
  Vec3 chest = client.world.Named("Third")->transform.position() + Vec3(0, 0.5f, 0);
  client.input.Press(Vec2(eye.ToScreen(chest)));
  Play("pause 0.1");
  client.input.Release(Vec2(eye.ToScreen(chest)));
  EXPECT_EQ(Play("wait \"StartButton\" 5\n pause 1\n expect \"StarterSelectionScreen/Name\" \"Sproutle\"\n tap \"StartButton\"\n"
                 "wait \"Accept\" 5\n pause 2\n expect \"Bubble/Text\" \"Sproutle? It's beaming!\""),
            "");
}

/// While the guide waits for a tap on a chest, everything else is dark. A popup that opens by itself must still be visible.
TEST_F(TutorialTest, PopupsComeOutOfTheDark) {
  ExpectLog("");
  for (int i = 0; i < 100 && Step() != "OPEN_CHEST_1"; i++) Follow();
  ASSERT_EQ(Play("wait \"End/Leave\" 20\n tap \"End/Leave\"\n wait \"BoxSlot_1\" 40"), "");
  client.world.After(*client.world.Named("BoxSlot_1"), 12, [this] {
    client.world.First<SceneContext>()->injector().Get<IPopupManager>()->OpenPopup("OptionsPopup").Forget();
  });
  EXPECT_EQ(Play("wait \"Hand\" 10\n wait \"OptionsPopup\" 20\n pause 1\n tap \"Close\"\n wait \"Hand\" 5"), "");
  UIWindowBase& exitQuestion = *client.world.First<UIWindowBase>();
  exitQuestion.Open();
  Play("pause 0.2");
  EXPECT_FALSE(client.world.Named("Hand"));
  exitQuestion.Close();
  EXPECT_EQ(Play("wait \"Hand\" 5\n until \"ChestOpenWindow\" 20 \"BoxSlot_1\" \"Open\""), "");
  LogError("the end");
}

/// Measures the client's own time, as on a device that loads quickly. The time for creating the trainer isn't counted.
TEST_F(TutorialTest, AQuickPlayerIsSoonInTheFight) {
  ExpectLog("AccountNotFound");  // this only means that the name is free
  auto seconds = [this](const std::string& script) {
    double before = Time().game;
    EXPECT_EQ(Play(script), "");
    return Time().game - before;
  };
  double all = seconds(toFirstMonster);
  EXPECT_LT(all, 12) << "until the first monster is there";
  all += seconds(toTrainersRoom);
  Play(nameTrainer);
  all += seconds(toFirstLesson + "tap \"Skill1\"");
  EXPECT_LT(all, 30) << "until the first blow";
  all += seconds("until \"End/Leave\" 60 \"Skill1\"\n tap \"End/Leave\"\n wait \"Hand\" 20\n tap \"BoxSlot_1\"\n pause 1");
  EXPECT_LT(all, 50) << "until the first chest";
}

TEST_F(TutorialTest, WhoseSessionEndsWhileTheTrainerIsMadeCanBeginAnew) {
  ExpectLog("");
  ASSERT_EQ(Play(toFirstMonster + toTrainersRoom), "");
  for (const char* call : {"ExecuteFunction", "GetPlayerCombinedInfo"})
    localWorld->backend.faults.Add({.call = call, .times = 0, .status = 401, .errorCode = 1100, .error = "InvalidSessionTicket"});
  Play(nameTrainer + "pause 25");
  EXPECT_FALSE(WaitingAlerts().empty());
  LogError("the end");
}

/// The tap comes after the connection was lost, but before the alert appears.
TEST_F(TutorialTest, ATapOnALostLessonDoesNothing) {
  ExpectLog("");
  ASSERT_EQ(Play(toFirstMonster + toTrainersRoom + nameTrainer + toFirstLesson), "");
  localWorld->games = {};
  ASSERT_TRUE(FramesUntil([] { return !BattleUtils::GetLocalPlayer(); }, 20000, 0.05));
  EXPECT_EQ(Play("tap \"Skill1\"\n pause 1"), "");
  EXPECT_EQ(Step(), "BATTLE_ATTACK");
  EXPECT_FALSE(WaitingAlerts().empty());
  LogError("the end");
}

TEST_F(TutorialTest, WhoseMonsterHasEvolvedCanGiveItNewColours) {
  ExpectLog("AccountNotFound");  // this only means that the name is free
  ASSERT_EQ(Play(toFirstMonster + toTrainersRoom + nameTrainer + "pause 3"), "");
  Quit();
  FindLocalWorld();
  MainMenuManager::ClearLoadingProgress();
  LocalPlayer& beginner = *localWorld->backend.players.Find(localWorld->backend.players.All().begin()->first);
  localWorld->backend.Grant(beginner, "Monster_34");
  beginner.inventory.back().CustomData = {{"MonsterRaceID", "35"}, {"Level", "4"}};
  beginner.SetReadOnlyData("TutorialStep", "USE_RAINBOW_STONE");
  beginner.currencies["RS"] = 1;
  Start();
  for (int i = 0; i < 6 && Step() == "USE_RAINBOW_STONE"; i++) Follow();
  EXPECT_EQ(Step(), "OPEN_EGG_2");
}

TEST_F(TutorialTest, LONG_WhoFollowsTheGuideGetsToTheEnd) {
  ExpectLog("AccountNotFound");  // this only means that the name is free
  EXPECT_EQ(Play(ReadFile("tools/lessons.drive")), "");
  EXPECT_EQ(Play("wait Hand 5\n tap BattleButton\n wait MatchmakingScreen 5\n pause 1"), "");
  EXPECT_TRUE(SeenObjects("Hand").empty()) << "it pointed at the battle's button, which is covered now";
}

TEST_F(TutorialTest, LONG_TheFirstHourOpensEveryScreen) {
  SetAlertPresenter(ShowAlert);  // the store really asks for money
  std::vector<RegisteredScreen> all = RegisteredScreens();
  std::erase_if(RegisteredScreens(), [](const RegisteredScreen& screen) { return screen.address.starts_with("Sample"); });
  ExpectLog("AccountNotFound");
  EXPECT_EQ(Play(ReadFile("tools/play.drive")), "");
  RegisteredScreens() = std::move(all);  // tests after this one open the samples, too
  SetAlertPresenter({});
}
