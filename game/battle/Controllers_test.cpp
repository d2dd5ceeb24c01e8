#include "engine/testing/Testing.h"
#include "game/battle/buffs/BuffDebuffFactory.h"
#include "game/battle/classes.h"
#include "game/battle/skills/SkillFactory.h"
#include "game/records/tables/DefinitionTables.h"
#include "game/records/tables/TableFiles.h"

TEST(Controllers, TheGamesTablesNameOnlyThoseThatThereAre) {
  RegisterBattleClasses();
  Findings report;
  ReadDefinitionTables(GetTitleDataDictionaryFromFiles("content", true), report);
  EXPECT_EQ(report.Text(), "");
  ExpectLog("Unsupported skill controllerScript: criticalarrow");
  EXPECT_FALSE(CreateSkillController("criticalarrow"));
  ExpectLog("Error instantiating buff: Unsupported className: BuffControllerBase");
  EXPECT_FALSE(CreateBuffController("BuffControllerBase"));
}
