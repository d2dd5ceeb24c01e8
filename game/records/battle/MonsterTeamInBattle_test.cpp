#include "game/records/battle/MonsterTeamInBattle.h"

#include "engine/testing/Testing.h"

namespace {
std::shared_ptr<MonsterDataInBattle> Monster(std::string uid) {
  auto monster = std::make_shared<MonsterDataInBattle>();
  monster->monsterUID = uid;
  monster->monsterRaceID = "7";
  monster->level = 3;
  monster->maxHP = 200;
  monster->curHP = 50;
  monster->attributeLevels = {{Attribute::Fire, ModifiableIntStat(4)}};
  return monster;
}

MonsterTeamInBattle Team(std::string_view uids) {
  MonsterTeamInBattle team;
  for (size_t i = 0; i < uids.size(); i++)
    if (uids[i] != ' ') team.monsters[i] = Monster(std::string(1, uids[i]));
  return team;
}

std::string Order(const MonsterTeamInBattle& team) {
  std::string order;
  for (auto& monster : team.monsters) order += monster ? monster->monsterUID.text() : " ";
  return order;
}

template <class T> Bytes Written(const T& value) {
  ByteWriter writer;
  writer.Write(value);
  return writer.Take();
}
}  // namespace

TEST(MonsterTeamInBattle, MonstersChangePlaces) {
  auto team = Team("ABCDE");
  EXPECT_FALSE(team.SwapMonster(0, 5));
  EXPECT_TRUE(team.SwapMonster(1, 1));
  EXPECT_FALSE(team.SwapDeadMonster(-1));
  EXPECT_EQ(Order(team), "ABCDE");
  EXPECT_TRUE(team.SwapDeadMonster(2));
  EXPECT_EQ(Order(team), "CBDEA");
  team = Team("ABCDE");
  team.SwapDeadMonster(4);
  EXPECT_EQ(Order(team), "EBCDA");
  team.SetMonster(5, Monster("F"));
  EXPECT_EQ(Order(team), "EBCDA");
  EXPECT_EQ(team.GetMonsterIndex(*Monster("C")), 2);
  ExpectLog("[GetMonsterIndex] - the monster provided was not found in the player's team");
  EXPECT_EQ(team.GetMonsterIndex(*Monster("X")), -1);
}

TEST(MonsterTeamInBattle, CountsAndLog) {
  auto team = Team("A  B ");
  team.monsters[3]->curHP = 0;
  EXPECT_EQ(team.GetNumMonsters(), 2);
  EXPECT_EQ(team.NumMonstersAlive(), 1);
  EXPECT_EQ(team.GetMaxLevel(), 3);
  EXPECT_EQ(team.GetLogData()[0], (MonsterBattleLogData{7, 3, 0.25f}));
  EXPECT_EQ(team.GetLogData()[1], MonsterBattleLogData());
  team.monsters[0]->statistics.turboUsed = true;
  auto next = team.ForNewBattle();
  EXPECT_FALSE(next.monsters[0]->statistics.turboUsed);
  EXPECT_NE(next.monsters[0], team.monsters[0]);
  EXPECT_EQ(Order(next), "A  B ");
}

TEST(MonsterTeamInBattle, TravelsInTheFormOfThePeers) {
  auto team = Team("A  B ");
  team.name = "Us";
  team.monsters[0]->nickName = "Rex";
  team.monsters[0]->MonsterSkinDataActive = MonsterSkinData("7", "summer");
  team.monsters[0]->MonsterSkinDataActive.ColorIndices[11] = 3;
  team.monsters[3]->nickName = "";
  Bytes bytes = Written(team);
  const Bytes begin{3, 0, 'U', 's', 2, 0, 0, 0, 0, 0, 0, 0, 4, 0, 'R', 'e', 'x', 2, 0, '7', 2, 0, 'A', 50, 0, 0, 0};
  EXPECT_EQ(Bytes(bytes.begin(), bytes.begin() + ptrdiff_t(begin.size())), begin);

  ByteReader reader(bytes);
  auto read = reader.Read<MonsterTeamInBattle>();
  EXPECT_EQ(reader.left(), 0u);
  EXPECT_EQ(Order(read), "A  B ");
  EXPECT_EQ(read.monsters[0]->attributeLevels, team.monsters[0]->attributeLevels);
  EXPECT_EQ(read.monsters[0]->MonsterSkinDataActive, team.monsters[0]->MonsterSkinDataActive);
  EXPECT_EQ(read.monsters[0]->styleID, -1);
  EXPECT_TRUE(read.monsters[3]->nickName.IsPresent());
  EXPECT_EQ(Written(read), bytes);

  for (size_t size = 0; size < bytes.size(); size++) {
    ByteReader cut({bytes.data(), size});
    EXPECT_THROW(cut.Read<MonsterTeamInBattle>(), WireFailure) << size;
  }
}

TEST(MonsterTeamInBattle, RecordsKeepTheirSize) {
  EXPECT_EQ(Written(MonsterStatistics()).size(), 26u);
  EXPECT_EQ(Written(MonsterSkinData("12", "abc")).size(), 2 + 2 + 4 + 4 + 48 + 5u);
  EXPECT_EQ(Written(MonsterTeamInBattle()), Bytes(6));
  EXPECT_EQ(Written(MonsterMovementParams()),
            (Bytes{1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0x80, 0x3F}));

  ByteWriter writer;
  writer.Write(MonsterSkinData().skinId, MonsterSkinData().monsterRaceId, 0, std::vector<int>(13));
  Bytes bytes = writer.Take();
  EXPECT_THROW(ByteReader(bytes).Read<MonsterSkinData>(), WireFailure);
}
