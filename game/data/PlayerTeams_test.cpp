#include "game/data/PlayerTeams.h"

#include "engine/testing/Testing.h"
#include "game/data/MonsterRepair.h"
#include "game/data/TestGameData.h"

namespace {
/// The player has seven monsters, a to g. The first five belong to both teams.
struct PlayerTeamsTest : testing::Test {
  TestGameData content;
  UserData player;

  PlayerTeamsTest() {
    for (const char* uid : {"a", "b", "c", "d", "e", "f", "g"}) player.MonsterPool.push_back(Monster(uid));
    for (int team : {0, 1})
      player.Teams.push_back(std::make_shared<MonsterTeamData>(MonsterTeamData{std::to_string(team), {}, {}}));
    player.OnUpdatePlayerData();
  }
  static std::shared_ptr<MonsterData> Monster(const char* uid) {
    auto monster = std::make_shared<MonsterData>();
    monster->monsterUID = uid;
    monster->monsterRaceID = "1";
    monster->level = 5;
    monster->learnedSkills = {106};  // was bought
    return monster;
  }
  MonsterData& Find(const char* uid) { return *player.FindMonster(uid); }
  std::string Members() {
    std::string members;
    for (auto& monster : TeamMembers(player)) members += monster ? monster->monsterUID.text() : "-";
    return members;
  }
  /// Changes a skill as the monster's editor does.
  void Wear(const char* uid, int skill) {
    Find(uid).skillID1 = skill;
    KeepEquipment(player, Find(uid));
  }
};
}  // namespace

TEST_F(PlayerTeamsTest, EachTeamKeepsItsMembersAndTheirEquipment) {
  Wear("b", 106);
  PutIntoTeam(player, 4, Find("f"));
  EXPECT_EQ(Members(), "abcdf");
  PutIntoTeam(player, 0, Find("b"));
  EXPECT_EQ(Members(), "bacdf") << "members change places";
  SelectTeam(player, 1);
  EXPECT_EQ(Members(), "abcde");
  EXPECT_NE(Find("b").skillID1, 106);
  EXPECT_TRUE(Find("b").HasLearnedSkill(106));
  SelectTeam(player, 0);
  EXPECT_EQ(Members(), "bacdf");
  EXPECT_EQ(Find("b").skillID1, 106);
  EXPECT_NE(Find("e").skillID1, -1) << "who left waits with all that it wore";
  EXPECT_EQ(player.Teams[1]->name, "Team_1");
}

TEST_F(PlayerTeamsTest, NothingElseThatHappensChangesThem) {
  Wear("a", 106);
  std::string before = player.GetPoolConfigHash();
  player.OnUpdatePlayerData();                                                     // is called for any change
  CompleteTeamIfNeeded(player.MonsterPool, *std::make_shared<MonsterTeamData>());  // chooses default skills
  player.OnUpdatePlayerData();
  SelectTeam(player, 9);
  PutIntoTeam(player, 5, Find("g"));
  EXPECT_EQ(player.GetPoolConfigHash(), before);
  EXPECT_EQ(Find("a").skillID1, 106);
}

TEST_F(PlayerTeamsTest, WhoIsGoneLeavesItsPlaceToAnother) {
  std::erase_if(player.MonsterPool, [](auto& monster) { return monster->monsterUID == "c"; });
  EXPECT_EQ(Members(), "ab-de") << "before anybody has taken it";
  player.OnUpdatePlayerData();
  EXPECT_EQ(Members(), "abdef");
}

TEST_F(PlayerTeamsTest, ASkinThatTheyCantWearGivesWayToTheirOwn) {
  Find("a").selectedSkin = "dusk";
  KeepEquipment(player, Find("a"));
  DressPool(player);
  EXPECT_EQ(Find("a").selectedSkin, "base");
  EXPECT_EQ(Find("a").SelectedSkinData, MonsterSkinData("1", "base"));
  player.MonsterSkins = {{"dusk", "item"}};
  Find("a").selectedSkin = "dusk";
  KeepEquipment(player, Find("a"));
  DressPool(player);
  EXPECT_EQ(Find("a").SelectedSkinData, MonsterSkinData("1", "dusk"));
}

TEST_F(PlayerTeamsTest, AMemberOfAnotherRaceThanBeforeWearsWhatThatCanHave) {
  Find("a").monsterRaceID = "2";  // the backend has evolved the monster, but its answer was lost
  DressPool(player);
  MonsterData allowed = Find("a");
  EXPECT_TRUE(ValidateStyle(allowed));
  EXPECT_TRUE(ValidateSkills(allowed, false));
  EXPECT_EQ(player.Teams[0]->monsterEntries[0].stanceID, 1) << "a team changes only when its player changes it";
}
