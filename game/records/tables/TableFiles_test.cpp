#include "game/records/tables/TableFiles.h"

#include "engine/testing/Testing.h"
#include "game/base/DataKeys.h"
#include "game/records/TextCodec.h"
#include "game/records/tables/RewardDefs.h"

namespace {
/// A folder that is gone with the test.
struct TestFolder {
  std::filesystem::path path = std::filesystem::path(testing::TempDir()) / "records_test";
  TestFolder() { std::filesystem::create_directories(path); }
  ~TestFolder() { std::filesystem::remove_all(path); }
};
}  // namespace

TEST(TableFiles, RemarksAndBlanksVanishOutsideOfTexts) {
  TestFolder folder;
  std::filesystem::copy("content/tables", folder.path / "tables", std::filesystem::copy_options::recursive);
  WriteFile(folder.path / "tables/skillDefs.json", "[ // a remark\n  {\"name\": \"see // this\"} ]");
  TitleData data = GetTitleDataDictionaryFromFiles(folder.path, true);
  EXPECT_EQ(data.size(), 16u);
  EXPECT_TRUE(IsCompressed(data[SKILL_DEFS_TABLE]));
  EXPECT_EQ(PlainText(data[SKILL_DEFS_TABLE]), R"([{"name":"see // this"}])");

  WriteFile(folder.path / "BackendData/SyncedData/titleData.json", R"({"EggDefs":"id"})");
  EXPECT_EQ(GetTitleDataDictionaryFromFiles(folder.path), (TitleData{{"EggDefs", "id"}}));
  ExpectLog("internalTitleData.json");
  EXPECT_TRUE(GetTitleInternalDataDictionaryFromFiles(folder.path).empty());
}

TEST(TableFiles, TablesAreExported) {
  TestFolder folder;
  ExportCsv(std::vector<SeasonEndDef>{{100, 70, 40}}, folder.path / "ends.csv");
  EXPECT_EQ(ReadFileContents(folder.path / "ends.csv"), "minFame,convertedFame,rewardChestID\n100,70,40\n");
  EXPECT_EQ(CSVtoJSON<SeasonEndDef>(folder.path / "ends.csv"), R"([{"minFame":100,"convertedFame":70,"rewardChestID":40}])");
  EXPECT_EQ(CurveCSVtoJSON(folder.path / "ends.csv"),
            R"([{"name":"convertedFame","values":{"100":70.0}},{"name":"rewardChestID","values":{"100":40.0}}])");
  EXPECT_EQ(SerializeToCSV(std::vector{1.5f, 2.0f}), "1.5,2");
}
