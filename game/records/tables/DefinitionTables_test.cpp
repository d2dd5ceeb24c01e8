#include "game/records/tables/DefinitionTables.h"

#include "engine/testing/Testing.h"
#include "game/records/TextCodec.h"
#include "game/records/tables/TableFiles.h"

TEST(DefinitionTables, SampleTablesAreSound) {
  Findings report;
  auto tables = ReadDefinitionTables(GetTitleDataDictionaryFromFiles("content", true), report);
  for (const std::string& finding : report.List()) ADD_FAILURE() << finding;
  ASSERT_TRUE(tables);
  EXPECT_EQ(tables->MonsterDefs["34"]->monsterRaceID, "34");
}
