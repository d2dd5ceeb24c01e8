#include "game/unused/TableExport.h"

#include <unistd.h>

#include "engine/testing/Testing.h"
#include "game/records/tables/RewardDefs.h"

TEST(TableExport, WritesTablesThatCanBeRead) {
  std::filesystem::path file = std::filesystem::temp_directory_path() / ("ends" + std::to_string(getpid()) + ".csv");
  ExportCsv(std::vector<SeasonEndDef>{{100, 70, 40}}, file);
  EXPECT_EQ(ReadFileContents(file), "minFame,convertedFame,rewardChestID\n100,70,40\n");
  EXPECT_EQ(CSVtoJSON<SeasonEndDef>(file), R"([{"minFame":100,"convertedFame":70,"rewardChestID":40}])");
  EXPECT_EQ(CurveCSVtoJSON(file),
            R"([{"name":"convertedFame","values":{"100":70.0}},{"name":"rewardChestID","values":{"100":40.0}}])");
  std::filesystem::remove(file);
  EXPECT_EQ(SerializeToCSV(std::vector{1.5f, 2.0f}), "1.5,2");
}
