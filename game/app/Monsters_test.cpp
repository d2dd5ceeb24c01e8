// Tests monsters in the whole client. What players do with them must be the same on the screen, at the backend and in the next
// battle.
#include "engine/ui/Label.h"
#include "engine/ui/driver/Driver.h"
#include "game/app/ClientTest.h"
#include "game/base/DataKeys.h"
#include "game/data/GameDataLookups.h"
#include "game/data/LocalizationManager.h"
#include "game/data/PlayerInventory.h"
#include "game/data/PlayerTeams.h"
#include "game/figures/monsters/MonsterViewRenderController.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/monsters/TeamEditorScreen/UIMonsterPoolPanel.h"
#include "localworld/battles/Combatant.h"

namespace {
const std::string openFirstMonster = "tap MonsterTeamNavButton\nwait TeamEditorScreen 5\ntap Place1\nwait MonsterInfoScreen 5";

struct MonstersTest : ClientTest {
  MonstersTest() {
    client.canvases.SetScreen({1600, 900});
    Start();
    EXPECT_TRUE(ReachHome());
    LocalPlayer& own = player();
    Json candy = Json::Object();
    for (const char* race : {"Monster_1", "Monster_10"}) localWorld->backend.Grant(own, race);  // now there are two of the first
    for (const ItemInstanceData& item : own.inventory)
      if (item.ItemClass == "Monster") candy.Set(item.ItemInstanceId, 4 + 8 + 14);
    own.SetReadOnlyData(PlayfabKeys::EXP_MAP, candy.Text());
    own.currencies = {{"GC", 1000}, {"GS", 200}, {"RS", 3}};
    Restart();
  }
  bool ReachHome() {
    MainMenuManager::ClearLoadingProgress();
    return FramesUntil([this] { return MainMenuManager::DataRetrieved && client.world.Named("HomeScreen"); });
  }
  /// Ends the program at this moment, and starts it again.
  void Restart() {
    Quit();
    FindLocalWorld();
    WaitingAlerts().clear();
    Start();
    ASSERT_TRUE(ReachHome());
  }
  std::string Play(const std::string& script) {
    Driver driver(client, ReadDriveScript(script, "script"));
    Task<> playing = driver.Run();
    FramesUntil([&] { return WaitForWorkers(), playing.Done(); }, 5000, 0.05);
    return driver.Failure();
  }
  UserData& user() { return *ProjectContext::Instance().injector().Get<UserData>(); }
  LocalPlayer& player() { return *localWorld->backend.players.Find(user().PlayerId); }

  /// Describes a monster with its skills, style and look.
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

TEST_F(MonstersTest, ANewLookIsForNobodyElse) {
  localWorld->backend.Grant(player(), "MonsterSkin_dusk");
  Restart();
  ASSERT_EQ(Play(openFirstMonster + R"(
    tap CustomizationButton
    wait MonsterCustomizationScreen 5
    tap Skins/dusk
    pause 1
    tap Skins/frost      # isn't the player's
    pause 1
    tap MonsterEditorScreen/Back
    wait TeamEditorScreen 5
    tap Place2
    wait MonsterInfoScreen 5
    tap BattleScreenNavButton
    wait HomeScreen 5
    pause 1)"),
            "");
  std::string before = OnTheScreen();
  EXPECT_EQ(TeamMembers(user())[0]->selectedSkin, "dusk");
  Restart();
  EXPECT_EQ(OnTheScreen(), before);
}

TEST_F(MonstersTest, ALearnedSkillIsDraggedIntoBattle) {
  player().inventory[0].CustomData["Level"] = "4";
  Restart();
  int before = TeamMembers(user())[0]->GetSkill(0);
  ASSERT_EQ(Play(openFirstMonster + R"(
    tap SkillsButton
    wait MonsterSkillsScreen 5
    tap Pool/FireBurst
    wait SkillInfoPopup 5
    pause 1
    tap SkillInfoPopup/Buy
    pause 2
    drag Pool/FireBurst Places/Skill1
    tap BattleScreenNavButton
    wait HomeScreen 5
    pause 1)"),
            "");
  EXPECT_NE(TeamMembers(user())[0]->GetSkill(0), before);
  EXPECT_EQ(InBattle(), OnTheScreen());
}

TEST_F(MonstersTest, CardsKeepTheirOrderWhenTheTeamChanges) {
  ASSERT_EQ(Play("tap MonsterTeamNavButton\nwait TeamEditorScreen 5"), "");
  for (int order = 0; order < 4; order++) ASSERT_EQ(Play("tap Sort\npause 0.3"), "");
  auto cards = [&] {
    std::string names;
    for (const Ref<Object>& card : client.world.First<UIMonsterPoolPanel>()->Cells()) names += card->name + " ";
    return names;
  };
  std::string before = cards();
  ASSERT_EQ(Play("drag Cards/Fluffin Place2\npause 1"), "");
  EXPECT_EQ(cards(), before) << "by level, and by name within one";
}

TEST_F(MonstersTest, WhoeverComesWithScrollingTakesAPlaceToo) {
  client.canvases.SetScreen({2400, 1080});
  for (int i = 0; i < 40; i++) localWorld->backend.Grant(player(), "Monster_1");
  Restart();
  ASSERT_EQ(Play("tap MonsterTeamNavButton\nwait TeamEditorScreen 5\npause 1"), "");
  auto* pool = client.world.First<UIMonsterPoolPanel>();
  std::vector<Ref<Object>> first = pool->Cells();
  auto comesNow = [&](const Ref<Object>& card) {
    return std::ranges::count(first, card) == 0 && card->Get<UIMonsterElementPanel>()->IsInteractable();
  };
  std::vector<Ref<Object>> now;
  auto comes = now.end();
  for (float at = 0; at < 1 && comes == now.end(); at += 0.07f) {
    pool->object->Get<ScrollView>()->SetPosition(0, at);
    ASSERT_EQ(Play("pause 0.1"), "");
    now = pool->Cells();
    comes = std::ranges::find_if(now, comesNow);
  }
  ASSERT_NE(comes, now.end());
  std::string uid = (*comes)->Get<UIMonsterElementPanel>()->Monster()->monsterUID;
  (*comes)->name = "Comes";
  ASSERT_EQ(Play("drag Place1 Cards/Comes\npause 1"), "");
  EXPECT_EQ(TeamMembers(user())[0]->monsterUID, uid);
}

TEST_F(MonstersTest, NobodyElseIsInTheHandWhenSomebodyHatches) {
  ASSERT_EQ(Play("tap MonsterTeamNavButton\nwait TeamEditorScreen 5\npause 1"), "");
  std::string before = OnTheScreen();
  Vec2 card = SeenObjects("Cards/Fluffin")[0].pixels.center(), place = SeenObjects("Place2")[0].pixels.center();
  client.input.Press(card);
  ASSERT_EQ(Play("pause 0.1"), "");
  client.input.Move(glm::mix(card, place, 0.5f));
  ASSERT_EQ(Play("pause 0.1"), "");
  std::shared_ptr<MonsterData> hatched = ParseMonster(localWorld->backend.Grant(player(), "Monster_10"), {});
  hatched->level = 9;  // a higher level comes first in the list
  user().MonsterPool.push_back(hatched);
  user().OnUpdatePlayerData();
  client.input.Move(place);
  ASSERT_EQ(Play("pause 0.1"), "");
  client.input.Release(place);
  ASSERT_EQ(Play("pause 1"), "");
  EXPECT_EQ(OnTheScreen(), before);
}

TEST_F(MonstersTest, ABattleWaitsForTheTeamThatWasChosen) {
  localWorld->backend.faults.Add({.call = "UpdateUserData", .delay = 15});
  ASSERT_EQ(Play("tap MonsterTeamNavButton\nwait TeamEditorScreen 5\ndrag Cards/Fluffin Place1\npause 0.5\n"
                 "tap BattleScreenNavButton\nwait HomeScreen 5\ntap BattleButton"),
            "");
  EXPECT_NE(InBattle(), OnTheScreen());
  ASSERT_TRUE(Reach(GameStateTag::IN_BATTLE));
  EXPECT_EQ(InBattle(), OnTheScreen());
}

/// Sends the team to the backend before the battle, even after many refusals, and also after a restart.
TEST_F(MonstersTest, ABattleHasTheTeamOnTheScreenHoweverLongItWasRefused) {
  ExpectLog("ClientUpdateUserData");
  for (bool isEnded : {false, true}) {
    SCOPED_TRACE(isEnded);
    std::string before = InBattle();
    double end = Time().real + 90;
    localWorld->backend.faults.Add({.call = "UpdateUserData", .times = 0, .status = 503});
    ASSERT_EQ(Play("tap MonsterTeamNavButton\nwait TeamEditorScreen 5\ndrag Place1 Place2\npause 0.5"), "");
    std::string swapped = OnTheScreen();
    ASSERT_NE(swapped, before);
    if (isEnded) Restart();
    ASSERT_EQ(Play("tap BattleScreenNavButton\nwait HomeScreen 5\ntap BattleButton\nwait MatchmakingScreen 5"), "");
    ASSERT_TRUE(FramesUntil([this] { return !client.world.Named("MatchmakingScreen"); }, 200));
    ASSERT_TRUE(client.world.First<Toast>());
    EXPECT_EQ(client.world.First<Toast>()->object->Below<Label>()->ShownText(), GetLocalizedValue("team_unsent_mm_state"));
    EXPECT_EQ(InBattle(), before);
    ASSERT_TRUE(FramesUntil([&] { return Time().real > end; }));
    localWorld->backend.faults.Clear();
    ASSERT_EQ(Play("tap BattleButton"), "");
    ASSERT_TRUE(Reach(GameStateTag::IN_BATTLE));
    EXPECT_EQ(InBattle(), swapped);
    localWorld->games->EndRooms(true);
    ASSERT_TRUE(Reach(GameStateTag::INIT));
    ASSERT_TRUE(ReachHome());
    EXPECT_EQ(OnTheScreen(), swapped);
  }
}

TEST_F(MonstersTest, WhoeverHasEvolvedIsAnotherEverywhere) {
  player().inventory[0].CustomData["Level"] = "7";
  player().currencies["GC"] = 2000;
  Restart();
  ASSERT_EQ(Play(openFirstMonster + R"(
    tap EvolveButton
    wait MonsterEvolutionWindow 5
    until EvolveButton 30 MonsterEvolutionWindow
    pause 1
    expect Plate/Race Blazelynx
    tap EvolveButton
    wait MonsterEvolutionWindow 5
    until LevelUpButton 30 MonsterEvolutionWindow
    pause 1
    expect Plate/Race Pyrelion)"),
            "");
  EXPECT_EQ(client.world.Named("MonsterEditorScreen")->Get<MonsterViewRenderController>()->monsterView()->GetMonsterSkinData(),
            user().MonsterPool[0]->SelectedSkinData);
  EXPECT_EQ(user().Gold(), 800);
  EXPECT_EQ(OnTheScreen().substr(0, 2), "3 ");
  ASSERT_EQ(Play("tap BattleScreenNavButton\npause 2"), "");
  EXPECT_EQ(InBattle(), OnTheScreen());
}

TEST_F(MonstersTest, AFeastWhoseAnswerIsLateSaysSo) {
  player().inventory[0].CustomData["Level"] = "3";
  Restart();
  ASSERT_EQ(Play(openFirstMonster), "");
  for (const char* taps : {R"(
    tap LevelUpButton
    wait Waiting 9
    until EvolveButton 30 MonsterLevelUpWindow)",
                           R"(
    tap EvolveButton
    wait Waiting 9
    until CustomizationButton 30 MonsterEvolutionWindow)",
                           R"(
    tap CustomizationButton
    tap First/Roll
    tap ReRollConfirmationPopup/Roll
    wait Waiting 9
    wait Buttons/Keep 30)"}) {
    localWorld->backend.faults.Add({.call = "ExecuteCloudScript", .delay = 12});
    EXPECT_EQ(Play(taps), "");
  }
}

TEST_F(MonstersTest, ASkinWithoutAPriceCanOnlyBeTried) {
  std::erase_if(GameDataManager::Instance().LegacyCatalog, [](auto& item) { return item.ItemId == "MonsterSkin_dusk"; });
  const std::string tryOn = "\ntap CustomizationButton\nwait MonsterCustomizationScreen 5\ntap Skins/frost\nwait BuyButton 2\n";
  ASSERT_EQ(Play(openFirstMonster + tryOn + "tap Skins/dusk\npause 0.5"), "");
  EXPECT_FALSE(client.world.Named("BuyButton"));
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
  ASSERT_TRUE(client.world.First<Toast>());
  EXPECT_TRUE(client.world.First<Toast>()->object->Below<Label>()->ShownText().starts_with("You still need 1 "));
  ASSERT_EQ(Play("tap CustomizationButton\nwait MonsterCustomizationScreen 5\ntap First/Roll\nwait ReRollConfirmationPopup 5"),
            "");
  user().SetRainbowStones(0);
  EXPECT_EQ(Play("tap ReRollConfirmationPopup/Roll" + isTold), "");
  EXPECT_EQ(user().MonsterPool[0]->level, 1);
}

namespace {
/// Something that a player can buy for a monster, and the taps that lead there from the page of its level.
struct Wish {
  const char *name, *currency;
  int price;
  const char* way;
  int level = 1;
};
constexpr Wish wishes[] = {
    {"level", "GC", 25, "tap LevelUpButton"},
    {"evolution", "GC", 300, "tap EvolveButton", 4},
    {"skill", "GC", 60, "tap SkillsButton\ntap Pool/FireBurst\nwait SkillInfoPopup 5\npause 1\ntap SkillInfoPopup/Buy", 2},
    {"colours", "RS", 1,
     "tap CustomizationButton\nwait MonsterCustomizationScreen 5\ntap First/Roll\nwait ReRollConfirmationPopup 5\n"
     "tap ReRollConfirmationPopup/Roll"},
    {"skin", "GS", 150,
     "tap CustomizationButton\nwait MonsterCustomizationScreen 5\ntap Skins/dusk\ntap BuyButton\n"
     "wait SkinBuyConfirmationPopup 5\ntap SkinBuyConfirmationPopup/Buy"}};

struct Mishap {
  const char* name;
  LocalFault fault;
  bool isClosed = false;  // whether the game is closed while it waits for the answer
};
const Mishap mishaps[] = {{"lost once", {.ending = "cut"}},
                          {"always lost", {.times = 0, .ending = "cut"}},
                          {"lost and closed", {.ending = "cut"}, true},
                          {"late and closed", {.delay = 8}, true},
                          {"unreadable", {.body = R"({"code":200,"data":{"FunctionResult":"?"}})"}}};

/// Whatever happens to the answer, the player pays once at most, and no team changes.
struct WishesTest : MonstersTest {
  LocalPlayer before = player();
  std::string others = Others();
  int granted = 0;

  WishesTest() { ExpectLog(""); }  // any warning may be logged
  std::string Others() { return OnTheScreen().substr(OnTheScreen().find('\n')); }
  int Shown(std::string_view currency) {
    return currency == "GC" ? user().Gold() : currency == "GS" ? user().Gems() : user().RainbowStones();
  }

  void Try(const Wish& wish, const Mishap& mishap) {
    SCOPED_TRACE(fmt::format("{}: {}", wish.name, mishap.name));
    player() = before;
    player().inventory[0].CustomData["Level"] = std::to_string(wish.level);
    Restart();
    ASSERT_EQ(Play("tap MonsterTeamNavButton\nwait TeamEditorScreen 5\ntap Place1\nwait MonsterInfoScreen 5\npause 1"), "");
    std::string own = WriteJson(player().inventory).Text();
    LocalFault fault = mishap.fault;
    fault.call = "ExecuteCloudScript";
    localWorld->backend.faults.Add(fault);
    ASSERT_EQ(Play(std::string(wish.way) + "\npause 1"), "");
    if (!mishap.isClosed) {
      EXPECT_FALSE(FramesUntil([] { return !WaitingAlerts().empty(); }, fault.times == 0 ? 400 : 100));
      EXPECT_EQ(Shown(wish.currency), player().currencies[wish.currency]) << "what became of it is asked for";
    }
    localWorld->backend.faults.Clear();
    if (fault.delay > 0) Quit(), FramesUntil([] { return false; }, 100);  // waits until the late request has arrived
    Restart();
    bool isGranted = WriteJson(player().inventory).Text() != own;
    granted += isGranted;
    EXPECT_EQ(before.currencies.at(wish.currency) - player().currencies[wish.currency], isGranted ? wish.price : 0);
    EXPECT_EQ(Others(), others);
    EXPECT_TRUE(FramesUntil([&] { return !user().HasUnsentTeams(); }, 100)) << "it wears a new skin already";
    EXPECT_EQ(OnTheScreen(), InBattle());
  }
};
}  // namespace

TEST_F(WishesTest, ALostAnswerCostsNothingMore) {
  for (const Wish& wish : wishes) Try(wish, mishaps[0]);
  EXPECT_EQ(granted, 5);
}

TEST_F(WishesTest, LONG_AreGrantedOnceWhateverHappens) {
  for (const Mishap& mishap : mishaps)
    for (const Wish& wish : wishes) Try(wish, mishap);
  EXPECT_GE(granted, 20) << "all but what came too late";
}
