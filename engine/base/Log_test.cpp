#include "engine/base/Log.h"

#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <unistd.h>

#include "engine/base/Dates.h"
#include "engine/base/LogFile.h"
#include "engine/base/Logger.h"
#include "engine/testing/Testing.h"

namespace {
struct LogFileTest : testing::Test {
  std::filesystem::path folder = std::filesystem::temp_directory_path() / ("log" + std::to_string(getpid()));
  LogFileTest() {
    Clock().Set(DateTime::Parse("2024-05-17T07:41:07.0312Z").value());
    Clock().SetZone(TimeSpan::Hours(2));
  }
  ~LogFileTest() {
    Clock().Reset();
    std::filesystem::remove_all(folder);
  }
  std::string Read(const char* name) {
    std::ostringstream text;
    text << std::ifstream(folder / name).rdbuf();
    return text.str();
  }
};
}  // namespace

TEST_F(LogFileTest, LinesOfAllLogs) {
  ExpectLog("late");
  for (int run = 0; run < 2; run++) {
    LogFile file(folder / "log.txt", 9'000'000);
    LogWarning("{} s <color=cyan>late</color>", 3);
    Logger("Battle").Info("{Monster} fell", "Moss");
  }
  LogInfo("after its end");
  std::string once = "2024-05-17 09:41:07.0312|WARN|Default|3 s late\n2024-05-17 09:41:07.0312|INFO|Battle|Moss fell\n";
  EXPECT_EQ(Read("log.txt"), once + once);
}

TEST_F(LogFileTest, StructuredLinesCarryProperties) {
  LogFile file(folder / "log.json", 9'000'000, JsonLogLine);
  SetLogProperty("BuildVersion", "1.2");
  Logger("Battle").With("BattleId", 7).Info("{Monster} \"fell\" after {Seconds} s, {Missing}", "Moss", 2.5f);
  EXPECT_EQ(Read("log.json"),
            R"({"time":"2024-05-17T07:41:07.0312000Z","level":"INFO","logger":"Battle",)"
            R"("message":"Moss \"fell\" after 2.5 s, {Missing}","BuildVersion":"1.2","BattleId":"7","Monster":"Moss",)"
            R"("Seconds":"2.5"})"
            "\n");
}

TEST_F(LogFileTest, OneArchiveIsKept) {
  LogFile file(folder / "log.txt", 1000);
  for (int i = 0; i < 100; i++) LogInfo("line {:03} {}", i, std::string(50, '.'));
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 2);
  EXPECT_NE((Read("log.1.txt") + Read("log.txt")).find("line 099"), std::string::npos);
  EXPECT_LE(Read("log.txt").size(), 1000u);
}

TEST_F(LogFileTest, ADiskInTroubleStopsNobody) {
  ExpectLog("no log file");
  std::filesystem::create_directories(folder / "log.txt");
  LogFile file(folder / "log.txt", 1000);
  LogInfo("goes on");
}

TEST(Log, AFullTerminalStopsNobody) {
  int terminal = dup(STDERR_FILENO), full = open("/dev/full", O_WRONLY);
  dup2(full, STDERR_FILENO);
  LogInfo("nobody reads this");
  dup2(terminal, STDERR_FILENO);
  for (int file : {terminal, full}) close(file);
  EXPECT_EQ(LoggedLines(), std::vector<std::string>{"nobody reads this"});
}

TEST(Log, ColourTags) {
  EXPECT_EQ(PlainLogText("<color=green>a</color> <b>", true), "\033[32ma\033[0m <b>");
  EXPECT_EQ(PlainLogText("a<color=#ff0>b\033[2J", false), "ab?[2J");
}
