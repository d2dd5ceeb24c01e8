// Monsters in the whole client: what a player does with them is the same on the screen, at the backend and in the next battle.
#include "engine/ui/Label.h"
#include "engine/ui/driver/Driver.h"
#include "game/app/ClientTest.h"
#include "game/data/GameDataLookups.h"
#include "game/data/PlayerTeams.h"
#include "game/figures/monsters/MonsterViewRenderController.h"
#include "game/records/player/PlayfabKeys.h"
#include "game/ui/framework/layer/Toasts.h"
#include "localworld/battles/Combatant.h"

namespace {
struct MonstersTest : ClientTest {
  MonstersTest() {
    stage.canvases.SetScreen({1600, 900});
    Start();
    EXPECT_TRUE(ReachHome());
    LocalPlayer& own = player();
    Json candy = Json::Object();
    for (const char* race : {"Monster_1", "Monster_10"}) localWorld->backend.Grant(own, race);  // now it has two of the first
    for (const ItemInstanceData& item : own.inventory)
      if (item.ItemClass == "Monster") candy.Set(item.ItemInstanceId, 4 + 8 + 14);
    own.SetReadOnlyData(PlayfabKeys::EXP_MAP, candy.Text());
    own.currencies = {{"GC", 1000}, {"GS", 200}, {"RS", 3}};
    Restart();
  }
  bool ReachHome() {
    MainMenuManager::ClearLoadingProgress();
    return FramesUntil([this] { return MainMenuManager::DataRetrieved && stage.world.Named("HomeScreen"); });
  }
  /// The program ends at this moment, and starts again.
  void Restart() {
    Quit();
    FindLocalWorld();
    WaitingAlerts().clear();
    Start();
    ASSERT_TRUE(ReachHome());
  }
  std::string Play(const std::string& script) {
    Driver driver(stage, ReadDriveScript(script, "script"));
    Task<> playing = driver.Run();
    FramesUntil([&] { return WaitForWorkers(), playing.Done(); }, 5000, 0.05);
    return driver.Failure();
  }
  UserData& user() { return *ProjectContext::Instance().injector().Get<UserData>(); }
  LocalPlayer& player() { return *localWorld->backend.players.Find(user().PlayerId); }

  /// Five members with all that they wear.
  static std::string Text(const MonsterData& monster) {
    std::string text = fmt::format("{} {} level {}:", monster.monsterRaceID, monster.nickName, monster.level);
    for (int slot = 0; slot < 4; slot++) text += fmt::format(" {}", monster.GetSkill(slot));
    text += fmt::format(" {} {}:", monster.selectedSkin, monster.SelectedSkinData.chromaIndex);
    for (int colour : monster.SelectedSkinData.ColorIndices) text += std::to_string(colour);
    return text + "\n";
  }
  std::string OnTheScreen() {
    std::string text;
    for (auto& monster : TeamMembers(user())) text += monster ? Text(*monster) : "-\n";
    return text;
  }
  std::string InBattle() {
    std::string text;
    for (auto& monster : CombatantFor(player()).team.monsters) text += monster ? Text(*monster) : "-\n";
    return text;
  }
};
}  // namespace

TEST_F(MonstersTest, ASecondTeamIsThereAfterARestartAndInBattleAsItWasLeft) {
  std::string first = OnTheScreen();
  ASSERT_EQ(Play(R"(
    tap MonsterTeamNavButton
    wait TeamEditorScreen 5
    tap Team2
    drag Cards/Fluffin Place1
    pause 1
    tap Place1
    wait MonsterInfoScreen 5
    tap Rename
    wait MonsterNicknameSelectionPopup 5
    type Nickname Rex
    tap MonsterNicknameSelectionPopup/Next
    pause 1
    tap SkillsButton
    wait MonsterSkillsScreen 5
    drag Places/Skill1 Places/Skill2
    tap CustomizationButton
    wait MonsterCustomizationScreen 5
    tap First/Roll
    wait ReRollConfirmationPopup 5
    tap ReRollConfirmationPopup/Roll
    wait Buttons/Keep 20
    pause 2
    tap Buttons/Keep
    pause 1
    tap BattleScreenNavButton
    wait HomeScreen 5
    pause 1)"),
            "");
  std::string second = OnTheScreen();
  EXPECT_EQ(second.substr(0, 6), "10 Rex");
  EXPECT_EQ(InBattle(), second);
  EXPECT_EQ(player().currencies["RS"], 2);
  Restart();
  EXPECT_EQ(user().SelectedTeamIndex, 1);
  EXPECT_EQ(OnTheScreen(), second);
  EXPECT_EQ(InBattle(), second);
  ASSERT_EQ(Play("tap MonsterTeamNavButton\nwait TeamEditorScreen 5\ntap Team1\npause 1\ntap BattleScreenNavButton\npause 2"),
            "");
  EXPECT_EQ(OnTheScreen(), first);
  EXPECT_EQ(InBattle(), first);
}

TEST_F(MonstersTest, WhoeverHasEvolvedIsAnotherEverywhere) {
  player().inventory[0].CustomData["Level"] = "4";
  Restart();
  ASSERT_EQ(Play(R"(
    tap MonsterTeamNavButton
    wait TeamEditorScreen 5
    tap Place1
    wait MonsterInfoScreen 5
    tap EvolveButton
    wait MonsterEvolutionWindow 5
    until LevelUpButton 30 MonsterEvolutionWindow
    pause 1
    expect Plate/Race Blazelynx)"),
            "");
  EXPECT_EQ(stage.world.Named("MonsterEditorScreen")->Get<MonsterViewRenderController>()->monsterView()->GetMonsterSkinData(),
            user().MonsterPool[0]->SelectedSkinData);
  EXPECT_EQ(user().Gold(), 700);
  EXPECT_EQ(OnTheScreen().substr(0, 2), "2 ");
  ASSERT_EQ(Play("tap BattleScreenNavButton\npause 2"), "");
  EXPECT_EQ(InBattle(), OnTheScreen());
}

TEST_F(MonstersTest, WhoHasOneTooFewIsToldOfWhat) {
  constexpr const char* tabs = "tap MonsterTeamNavButton\nwait TeamEditorScreen 5\ntap Place1\nwait MonsterInfoScreen 5\n";
  const std::string isTold = "\nwait TooExpensivePopup 5\npause 1\nexpect Missing/Amount 1\ntap TooExpensivePopup/Close\npause 1";
  ASSERT_EQ(Play(tabs), "");
  user().SetGold(24);
  EXPECT_EQ(Play("tap LevelUpButton" + isTold), "");
  user().SetGold(1000);
  user().MonsterPool[0]->totalCandy = 3;
  user().OnUpdatePlayerData();
  ASSERT_EQ(Play("tap LevelUpButton\npause 0.3"), "");
  ASSERT_TRUE(stage.world.First<Toast>());
  EXPECT_TRUE(stage.world.First<Toast>()->object->Below<Label>()->ShownText().starts_with("You still need 1 "));
  ASSERT_EQ(Play("tap CustomizationButton\nwait MonsterCustomizationScreen 5\ntap First/Roll\nwait ReRollConfirmationPopup 5"),
            "");
  user().SetRainbowStones(0);
  EXPECT_EQ(Play("tap ReRollConfirmationPopup/Roll" + isTold), "");
  EXPECT_EQ(user().MonsterPool[0]->level, 1);
}

/// Whatever becomes of the answer, one level costs one price, and no team changes.
TEST_F(MonstersTest, ALevelIsPaidOnceWhateverHappens) {
  ExpectLog("");  // whatever it says of them
  std::string others = OnTheScreen().substr(OnTheScreen().find('\n'));
  struct Case {
    LocalFault fault;
    bool isClosed;  // in the middle
  };
  const Case cases[] = {
      {{.ending = "cut"}, false}, {{.times = 0, .ending = "cut"}, false}, {{.ending = "cut"}, true}, {{.delay = 8}, true}};
  bool hasGrown = false;
  for (Case each : cases) {
    SCOPED_TRACE(fmt::format("{} {} {}", each.fault.ending, each.fault.delay, each.isClosed));
    player().inventory[0].CustomData["Level"] = "1";
    player().currencies["GC"] = 100;
    player().answers.clear();
    Restart();
    ASSERT_EQ(Play("tap MonsterTeamNavButton\nwait TeamEditorScreen 5\ntap Place1\nwait MonsterInfoScreen 5\npause 1"), "");
    each.fault.call = "ExecuteCloudScript";
    localWorld->backend.faults.Add(each.fault);
    ASSERT_EQ(Play("tap LevelUpButton\nwait MonsterLevelUpWindow 5\npause 1"), "");
    if (!each.isClosed) {
      EXPECT_TRUE(FramesUntil([&] { return user().MonsterPool[0]->level == 2 || !WaitingAlerts().empty(); }));
      if (WaitingAlerts().empty()) EXPECT_EQ(user().Gold(), 75);
    }
    localWorld->backend.faults.Clear();
    Restart();
    bool isPaid = user().MonsterPool[0]->level == 2;
    hasGrown |= isPaid;
    EXPECT_EQ(user().Gold(), isPaid ? 75 : 100);
    EXPECT_EQ(OnTheScreen().substr(OnTheScreen().find('\n')), others);
  }
  EXPECT_TRUE(hasGrown);
}
