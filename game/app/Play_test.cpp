// Plays whole battles with taps, as a player does, from the menu and back to it.
#include <cstdlib>
#include <malloc.h>

#include "engine/base/Threads.h"
#include "engine/device/Files.h"
#include "engine/ui/Label.h"
#include "engine/ui/driver/Driver.h"
#include "game/app/ClientTest.h"
#include "game/base/DataKeys.h"
#include "game/battle/Player.h"
#include "game/connectivity/social/SocialClient.h"
#include "game/data/PlayerTeams.h"
#include "game/data/TestBelongings.h"
#include "game/data/UserData.h"
#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/home/ChestOpenWindow/UIChestOpenWindow.h"
#include "game/ui/profile/RateUsPopup/RateUsManager.h"
#include "localworld/chests/LocalChests.h"

namespace {
struct PlayTest : ClientTest {
  PlayTest() {
    MainMenuManager::ClearLoadingProgress();
    client.canvases.SetScreen({1600, 900});
    Start();
    EXPECT_TRUE(FramesUntil([] { return MainMenuManager::DataRetrieved; }));
    LocalPlayer& player = *localWorld->backend.players.Find(Player().PlayerId);
    for (const char* monster : {"Monster_1", "Monster_4", "Monster_7"}) localWorld->backend.Grant(player, monster);
    player.SetReadOnlyData("TutorialStep", "DONE");
    player.currencies["GS"] = 1000;  // enough for the most expensive chest and the egg
    Player().tutorialStep = TutorialStep::DONE;
  }
  /// Runs a script of taps. Gives what went wrong, or an empty text.
  std::string Play(const std::string& script) {
    Driver driver(client, ReadDriveScript(script, "script"));
    Task<> playing = driver.Run();
    FramesUntil([&] { return WaitForWorkers(), playing.Done(); }, 20000, 0.05);  // loading files takes none of the game's time
    return driver.Failure();
  }
  /// Lets another player ask for friendship.
  void AskToBeFriends(const std::string& name) {
    LocalPlayer& other = localWorld->backend.players.Create();
    SocialClient line;
    line.address = "127.0.0.1";
    line.port = localWorld->social.port();
    Task<bool> connected =
        line.ConnectWithCredentialsAsync(other.id, localWorld->backend.LogIn(other, {}, false)["SessionTicket"].AsText());
    ASSERT_TRUE(FramesUntil([&] { return connected.Done(); }));
    auto asked = line.SendFriendshipRequestAsync(Player().PlayerId, name);
    ASSERT_TRUE(FramesUntil([&] { return asked.Done(); }));
  }
  static UserData& Player() { return *ProjectContext::Instance().injector().Get<UserData>(); }
};
}  // namespace

TEST_F(PlayTest, TheScriptPlaysAWholeBattle) {
  ASSERT_EQ(Play(ReadFile("tools/battle.drive")), "");
  ASSERT_TRUE(FramesUntil([] { return MainMenuManager::DataRetrieved; }));
  EXPECT_EQ(Player().Wins + Player().Loses, Player().TotalBattles);
  EXPECT_EQ(TeamMembers(Player())[0]->level, 2) << "the chest holds its candy";
  // The egg may hatch after the script has ended, as it comes out of a chest. Its monster must still be there after a restart.
  EXPECT_TRUE(FramesUntil([] { return Player().MonsterPool.size() == 9; }));
  std::string hatched = Player().MonsterPool.back()->monsterUID;
  MainMenuManager::ClearLoadingProgress();
  GameManager::Instance()->RestartGame();
  ASSERT_TRUE(FramesUntil([] { return MainMenuManager::DataRetrieved; }));
  EXPECT_EQ(Player().MonsterPool.size(), 9u);
  EXPECT_TRUE(Player().FindMonster(hatched));
  EXPECT_EQ(Play("pause 3\nexpect \"HomeScreen/Fame\" \"" + std::to_string(Player().Fame) + "\""), "");
}

/// Counts all active components in the scene. Labels are counted with their texts.
std::map<std::string, int> AllActive(World& world) {
  std::map<std::string, int> all;
  for (Object* root : world.SceneRoots())
    for (Component* part : root->AllBelow<Component>()) {
      auto* label = dynamic_cast<Label*>(part);
      all[part->object->LogName() + (label ? " says " + label->text() : "")]++;
    }
  return all;
}

/// After a battle the home screen must look exactly as after a new start, even if something has arrived during the battle.
TEST_F(PlayTest, HomeIsTheSameAfterABattleAsAfterANewStart) {
  Clock().Set(Clock().Now() + TimeSpan::Hours(12 - Clock().Now().parts().hour));  // noon, so that no new day begins
  Files().data.Delete("sent");
  LocalPlayer& player = *localWorld->backend.players.Find(Player().PlayerId);
  for (auto [item, timers] : {std::pair("Chest_17", UNLOCKING_CHESTS_KEY), std::pair("Egg_5", UNLOCKING_EGGS_KEY)})
    ContainerTimers(player, timers).Start(localWorld->backend.Grant(player, item).ItemInstanceId);
  ASSERT_EQ(Play("wait HomeScreen 60\ntap BattleButton\nwait Skill1 60"), "");
  Clock().Advance(TimeSpan::Hours(3));  // now the chest and the egg are ready
  AskToBeFriends("Ann");
  for (auto* fighter : client.world.All<::Player>())
    if (fighter->IsServers() && fighter->IsBot()) fighter->SetState(::Player::States::DISCONNECTED);
  const std::string home = "wait HomeScreen 60\npause 20";
  ASSERT_EQ(Play("wait End/Leave 30\npause 1\ntap End/Leave\nwait LoadingScreen 5\n" + home), "");
  EXPECT_NE(Files().data.Read("sent/attribution.txt").find("nonTutorialBattle {\"won\":\"True\"}"), std::string::npos);
  auto before = AllActive(client.world);
  std::string owned = Belongings(Player());

  DateTime then = Clock().Now();
  Quit();
  Clock().Set(then);
  FindLocalWorld();
  Start();
  ASSERT_EQ(Play(home), "");
  EXPECT_EQ(Belongings(Player()), owned);
  auto now = AllActive(client.world);
  for (auto& [name, count] : now) before.try_emplace(name);
  for (auto& [name, count] : before) EXPECT_EQ(count, now[name]) << name;
  Clock().Reset();
}

/// Wrong answers of the matchmaker end a search with a message, and the next search must find a battle.
TEST_F(PlayTest, ASpoiltSearchEndsAndTheNextOneWorks) {
  ExpectLog("");  // any warning may be logged
  const LocalFault faults[] = {{.status = 500}, {.body = ""},      {.body = "null"},
                               {.body = "[1]"}, {.ending = "cut"}, {.body = R"({"Status":8})"}};
  auto isSearching = [this] { return client.world.Named("MatchmakingScreen") != nullptr; };
  for (const char* call : {"clientCreateTicket", "clientMatchmake"})
    for (LocalFault fault : faults) {
      SCOPED_TRACE(std::string(call) + " " + std::to_string(fault.status) + fault.ending + fault.body.value_or("-"));
      ASSERT_EQ(Play("wait HomeScreen 60\ntap BattleButton\nwait MatchmakingScreen 5"), "");
      fault.call = call;
      fault.times = 0;
      localWorld->backend.faults.Add(fault);
      EXPECT_TRUE(FramesUntil([&] { return !isSearching() || !WaitingAlerts().empty(); }, 300));
      FramesUntil([] { return !WaitingAlerts().empty(); }, 20);
      localWorld->backend.faults.Clear();
      if (!WaitingAlerts().empty()) std::exchange(WaitingAlerts(), {}).front().answer.Set(0);
    }
  EXPECT_EQ(Play("wait HomeScreen 60\ntap BattleButton\nwait Skill1 60"), "");
}

TEST_F(PlayTest, TheMenusMusicComesBackWhenTheBattleDoesNot) {
  auto isHeard = [this] {
    return std::ranges::any_of(client.world.All<Source>(), [](Source* source) {
      return source->sound && source->sound->name() == "MenuMusic" && source->Playing();
    });
  };
  ASSERT_EQ(Play("wait HomeScreen 60\npause 1"), "");
  ASSERT_TRUE(isHeard());
  std::string found = R"({"Status":5,"EnemiesPlayerInfo":[{"DisplayName":"Ann","PlayerId":"ann"}]})";
  localWorld->backend.faults.Add({.call = "clientMatchmake", .body = found});
  localWorld->backend.faults.Add({.call = "clientMatchmake", .body = R"({"Status":7,"ErrorMessage":"no room"})"});
  ExpectLog("Matchmaker request error: no room");
  ASSERT_EQ(Play("tap BattleButton\nwait MatchmakingScreen 5\npause 5"), "");
  ASSERT_FALSE(client.world.Named("MatchmakingScreen"));
  EXPECT_TRUE(isHeard());
}

TEST_F(PlayTest, WhatWaitsComesAfterTheSearchAndOneAfterTheOther) {
  localWorld->backend.Grant(*localWorld->backend.players.Find(Player().PlayerId), "Chest_30");
  RateUsManager::Instance().SetShouldShowRateUsPopUp();
  localWorld->backend.faults.Add({.call = "clientMatchmake", .times = 0, .body = R"({"Status":4})"});
  GameManager::Instance()->RestartGame();
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_EQ(Play("wait HomeScreen 60"), "");
  GameEvents().TryShowingRateUsPopup();
  ASSERT_EQ(Play("tap BattleButton\nwait MatchmakingScreen 5\npause 3"), "");
  EXPECT_FALSE(client.world.Named("ChestOpenWindow"));
  EXPECT_FALSE(RateUsManager::Instance().HasShownRateUsPopup()) << "nobody would see it, as the menu ends with the search";

  localWorld->backend.faults.Clear();
  localWorld->backend.faults.Add({.call = "clientMatchmake", .body = R"({"Status":7,"ErrorMessage":"no room"})"});
  ExpectLog("Matchmaker request error: no room");
  ASSERT_EQ(Play("wait ChestOpenWindow 5\npause 2"), "");
  EXPECT_FALSE(client.world.Named("RateUsPopup"));
  auto* chest = client.world.First<UIChestOpenWindow>();
  EXPECT_TRUE(FramesUntil([&] { return chest->OnPointerClick({}), client.world.Named("RateUsPopup"); }));
  EXPECT_FALSE(chest->object->Get<Canvas>()->enabled());
}

TEST_F(PlayTest, NoChestOpensUnderASearchThatBeganAfterTheSeasonsReward) {
  LocalPlayer& player = *localWorld->backend.players.Find(Player().PlayerId);
  localWorld->backend.seasons.End();
  localWorld->backend.Grant(player, "Chest_30");  // was bought, and opens by itself
  localWorld->backend.faults.Add({.call = "clientMatchmake", .times = 0, .body = R"({"Status":4})"});
  GameManager::Instance()->RestartGame();
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  localWorld->backend.faults.Add({.call = "GetUserData", .delay = 5});  // the inbox, before the reward is taken out of it
  ASSERT_EQ(Play("wait SeasonRewardPopup 60\npause 1\ntap Open\nwait ChestOpenWindow 5"), "");
  auto* chest = client.world.First<UIChestOpenWindow>();
  ASSERT_TRUE(FramesUntil([&] { return chest->OnPointerClick({}), !chest->object->Get<Canvas>()->enabled(); }));
  ASSERT_EQ(Play("pause 1\ntap BattleButton\nwait MatchmakingScreen 5\npause 9"), "");
  EXPECT_EQ(std::ranges::count(player.inventory, "Chest_30", &ItemInstanceData::ItemId), 1) << "the player would miss it";
}

TEST_F(PlayTest, TheSearchEndsInTheArenaAlthoughAMessageCameAsItOpened) {
  ASSERT_EQ(Play("wait HomeScreen 60\npause 1\ntap BattleButton\nwait MatchmakingScreen 5"), "");
  ProjectContext::Instance().injector().Get<GenericDialogController>()->ShowDialog("Bought", "A notice");
  ASSERT_TRUE(Reach(GameStateTag::IN_BATTLE));
  EXPECT_TRUE(FramesUntil([this] { return !client.world.Named("MatchmakingScreen"); }, 100)) << "it would hide the battle";
}

TEST_F(PlayTest, WhatNobodyAnswersIsNoAnswer) {
  ASSERT_EQ(Play("wait HomeScreen 60\ntap SocialScreenNavButton\ntap AddButton\nwait AddFriendPopup 5"), "");
  ExpectLog("Backend request ClientGetUserAccountInfo failed");
  localWorld->backend.faults.Add({.call = "GetAccountInfo", .times = 0, .status = 400, .errorCode = 1000});
  EXPECT_EQ(Play("type AddFriendPopup/Search Ann\npause 1\n"
                 "expect AddFriendPopup/Error/Text \"That didn't work. Please try again.\"\ntap AddFriendPopup/Close"),
            "");
  ASSERT_EQ(Play("tap BattleScreenNavButton\nwait HomeScreen 5\ntap HomeScreen/Player\nwait PlayerProfileScreen 5\ntap "
                 "Rename\nwait PlayerNameScreen 5"),
            "");
  EXPECT_EQ(Play("type PlayerNameScreen/Name Ann\npause 1\n"
                 "expect PlayerNameScreen/Error \"That didn't work. Please try again.\""),
            "");
}

/// Plays three battles. With BATTLES=100 it plays that many, prints the memory that each has cost, and shows the log if one
/// fails.
TEST_F(PlayTest, LONG_ManyBattlesLeaveNothingBehind) {
  const char* wanted = std::getenv("BATTLES");
  int battles = wanted ? std::atoi(wanted) : 3;
  std::string script = ReadFile("tools/battle.drive");
  size_t components = 0;
  for (int battle = 1; battle <= battles; battle++) {
    std::string failure = Play(script);
    if (wanted && !failure.empty())
      for (const std::string& line : LoggedLines()) std::puts(line.c_str());
    ASSERT_EQ(failure, "") << "battle " << battle;
    Play("pause 4");
    size_t now = client.world.All<Component>(true).size();
    if (battle <= 2) components = std::max(components, now);
    EXPECT_LE(now, components + 200) << "battle " << battle;  // the team in the menu and the trainers' clothes may differ
    size_t log = 0;
    for (const std::string& line : LoggedLines()) log += line.capacity() + sizeof(std::string);
    if (!wanted) continue;
    std::printf("%d: %zu components, %.1f MB\n", battle, now, double(mallinfo2().uordblks - log) / 1e6);
    std::fflush(stdout);
  }
}
