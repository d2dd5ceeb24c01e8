#include "game/records/tables/TableFiles.h"

#include <unistd.h>

#include "engine/testing/Testing.h"
#include "game/base/DataKeys.h"
#include "game/records/TextCodec.h"

namespace {
/// A folder that is deleted when the test ends.
struct TestFolder {
  std::filesystem::path path = std::filesystem::temp_directory_path() / ("tables" + std::to_string(getpid()));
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
