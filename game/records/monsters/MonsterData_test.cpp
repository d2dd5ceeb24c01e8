#include "game/records/monsters/MonsterData.h"

#include "engine/testing/Testing.h"

TEST(MonsterData, TeamConfigurationMovesBothWays) {
  MonsterData monster;
  monster.monsterRaceID = "4";
  GeneratedChromaOption blue{2, {0, 1, 1}};
  monster.skinGeneratedChromas["summer"] = {std::nullopt, blue, std::nullopt};

  MonsterTeamEntry entry;
  ReadJson(R"({"nickName":"Rex","MonsterUID":"m1","skillID1":3,"skillID2":-1,"stanceID":2,"attributeLevels":{"Fire":5,"Bug":1},
    "selectedSkin":"summer","selectedChromaOption":2})",
           entry)
      .ThrowIfAny();
  monster.LoadTeamConfig(entry);
  EXPECT_EQ(monster.GetSkill(0), 3);
  EXPECT_EQ(monster.attributeLevels.at(Attribute::Fire), ModifiableIntStat(5));
  EXPECT_EQ(monster.SelectedSkinData.chromaIndex, 2);
  EXPECT_EQ(monster.SelectedSkinData.ColorIndices, blue.colorIndices);

  monster.attributeLevels[Attribute::Fire].AddBonusAbsolute(3);  // this only counts in one battle, so it isn't stored
  MonsterTeamEntry saved(monster);
  saved.MonsterUID = "m1";
  EXPECT_EQ(saved, entry);

  entry.selectedSkin = "plain";  // without generated colours the skin's own colours are selected
  monster.LoadTeamConfig(entry);
  EXPECT_EQ(monster.SelectedSkinData.SelectedChromaOption, 0);
  EXPECT_EQ(monster.SelectedSkinData, MonsterSkinData("4", "plain"));
}

TEST(MonsterData, StoredTeamsKeepTheirForm) {
  MonsterTeamData team;
  team.name = "A";
  team.monsterEntries.resize(1);
  team.monsterEntries[0].attributeLevels = {{Attribute::Bug, 1}, {Attribute::Fire, 2}};
  EXPECT_EQ(WriteJson(std::vector{team}, {.leaveNullsOut = true}).Text(),
            R"([{"name":"A","monsterEntries":[{"skillID1":0,"skillID2":0,"skillID3":0,"skillID4":0,"stanceID":-1,)"
            R"("attributeLevels":{"Fire":2,"Bug":1},"selectedSkin":"","selectedChromaOption":0}]}])");
}

TEST(MonsterData, SlotsIdsAndCandy) {
  MonsterData monster;
  monster.SetSkill(7, 9);
  monster.SetSkill(3, 9);
  EXPECT_EQ(monster.GetSkill(0), -1);
  EXPECT_EQ(monster.GetSkill(3), 9);
  EXPECT_EQ(monster.GetSkill(4), -1);
  monster.monsterUID = "12345";
  EXPECT_EQ(monster.HashedMonsterUID(), 248216706);
  CurveData candy{"candy", {{1, 10}, {2, 20}, {3, 30}, {4, 40}}};
  EXPECT_EQ(MonsterData::GetCandyForCurrentLevel(3, 100, candy), 40);
}
