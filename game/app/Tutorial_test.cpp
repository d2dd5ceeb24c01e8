// A new player's first hour, by taps on what shows.
#include <cstdlib>

#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/ui/driver/Driver.h"
#include "game/app/ClientTest.h"
#include "game/data/UserData.h"

namespace {
struct TutorialTest : ClientTest {
  TutorialTest() {
    localWorld->backend.hasBeginners = true;
    MainMenuManager::ClearLoadingProgress();
    stage.canvases.SetScreen({1600, 900});
    Start();
  }
  /// Gives what went wrong.
  std::string Play(const std::string& script) {
    Driver driver(stage, ReadDriveScript(script, "script"));
    Task<> playing = driver.Run();
    FramesUntil(
        [&] {
          WaitForWorkers();
          Clock().Advance(TimeSpan::Seconds(0.05));  // locks open in time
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
  /// For five seconds the player does what the guide shows.
  void Follow() {
    if (!WaitingAlerts().empty()) std::exchange(WaitingAlerts(), {}).front().answer.Set(0);
    auto shows = [this](const char* name) {
      Object* found = stage.world.Named(name);
      return found && found->IsActive();
    };
    if (shows("CharacterCreationScreen")) Play("type \"Nick\" \"Mika\"");
    if (shows("Drag")) Play("drag \"TeamElement_InBattle\" \"DamageInfos/MyNumbers\"");
    std::string names =
        R"("Accept" "Bubble" "StartButton" "Next" "End/Leave" "BattleButton" "BoxSlot_1" "EggSlot" "Buttons/Skills")"
        R"( "Skill3" "Skill2" "Skill1" "Open" "ChestOpenWindow" "EggHatchWindow" "MonsterLevelUpWindow" "ReRollConfirmationPopup/Roll" "Keep")";
    if (shows("Hand"))
      names += R"( "Buttons/Team" "MonsterTeamNavButton" "Place1" "Place2" "LevelUpButton" "CustomizationButton" "First/Roll")"
               R"( "BattleScreenNavButton")";
    std::string seen = Play("until \"Nothing\" 5 " + names);
    if (!std::getenv("TELL")) return;
    std::puts(seen.c_str());
    for (const std::string& line : LoggedLines()) std::printf("    %.200s\n", line.c_str());
  }
};
}  // namespace

/// The program is killed again and again, whatever the player is in the middle of. LIVES=80 goes on to the end of the tutorial.
TEST_F(TutorialTest, WhoIsInterruptedGoesOnThere) {
  ExpectLog("");  // whatever lost lines leave in it
  const char* wanted = std::getenv("LIVES");
  int mostLives = wanted ? std::atoi(wanted) : 4;
  for (int life = 0; life < mostLives && Step() != "DONE"; life++) {
    for (int i = 0; i < 5 && Step() != "DONE"; i++) Follow();
    Quit();
    FindLocalWorld();
    MainMenuManager::ClearLoadingProgress();
    Start();
  }
  EXPECT_NE(Step(), "BATTLE_ATTACK");
  if (wanted) {
    EXPECT_EQ(Step(), "DONE");
  }
  LogError("the end");
}

/// The first answers of each kind are lost, though the backend has done what was asked.
TEST_F(TutorialTest, LostAnswersStopNobody) {
  ExpectLog("");
  for (const char* call : {"ExecuteCloudScript", "ExecuteFunction", "clientCreateTicket", "clientMatchmake"})
    localWorld->backend.faults.Add({.call = call, .times = 2, .ending = "cut"});
  for (int i = 0; i < 100 && Step() != "BATTLE_SECOND_SKILL"; i++) Follow();
  EXPECT_EQ(Step(), "BATTLE_SECOND_SKILL");
}

/// In the client's own time, as on a device that loads quickly. The room where trainers are made isn't counted.
TEST_F(TutorialTest, AQuickPlayerIsSoonInTheFight) {
  ExpectLog("AccountNotFound");  // the name is free
  auto seconds = [this](const char* script) {
    double before = Time().game;
    EXPECT_EQ(Play(script), "");
    return Time().game - before;
  };
  double all = seconds("until \"StartButton\" 20 \"Bubble\"\n tap \"StartButton\"\n tap \"Accept\"");
  EXPECT_LT(all, 12) << "until the first monster is there";
  all += seconds("until \"CharacterCreationScreen\" 20 \"Bubble\"");
  Play("pause 1\n type \"Nick\" \"Mika\"\n pause 2\n tap \"Next\"");
  all += seconds("until \"BattleButton\" 20 \"Bubble\"\n tap \"BattleButton\"\n wait \"Hand\" 20\n tap \"Skill1\"");
  EXPECT_LT(all, 30) << "until the first blow";
  all += seconds("until \"End/Leave\" 60 \"Skill1\"\n tap \"End/Leave\"\n wait \"Hand\" 20\n tap \"BoxSlot_1\"\n pause 1");
  EXPECT_LT(all, 50) << "until the first chest";
}

TEST_F(TutorialTest, WhoFollowsTheGuideGetsToTheEnd) {
  ExpectLog("AccountNotFound");  // the name is free
  EXPECT_EQ(Play(ReadFile("tools/lessons.drive")), "");
}
