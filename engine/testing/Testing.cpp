#include "engine/testing/Testing.h"

#include <cstdlib>
#include <filesystem>
#include <mutex>

#include "engine/base/Log.h"
#include "engine/base/MainLoop.h"
#include "engine/base/Threads.h"

namespace {
struct Announced {
  std::string text;
  bool seen = false;
};
struct TestLog {
  std::mutex lock;
  std::vector<std::string> lines;
  std::vector<std::string> surprises;
  std::vector<Announced> announced;
};
TestLog& TheLog() {
  static TestLog& log = *new TestLog;
  return log;
}

void KeepLine(const LogLine& line) {
  TestLog& log = TheLog();
  std::lock_guard guard(log.lock);
  log.lines.emplace_back(line.text);
  if (line.level < LogLevel::Warning) return;
  for (Announced& announced : log.announced)
    if (line.text.find(announced.text) != std::string_view::npos) {
      announced.seen = true;
      return;
    }
  log.surprises.emplace_back(line.text);
}

struct LogCheck : testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override {
    TestLog& log = TheLog();
    std::lock_guard guard(log.lock);
    log.lines.clear();
    log.surprises.clear();
    log.announced.clear();
  }
  void OnTestEnd(const testing::TestInfo&) override {
    MainLoop::Get().RunFinished();
    std::vector<std::string> surprises;
    std::vector<Announced> announced;
    {
      std::lock_guard guard(TheLog().lock);
      surprises = TheLog().surprises;
      announced = TheLog().announced;
    }
    for (auto& line : surprises) ADD_FAILURE() << "logged, but not announced by the test: " << line;
    for (auto& expected : announced)
      if (!expected.seen) ADD_FAILURE() << "announced, but never logged: " << expected.text;
  }
};
}  // namespace

void ExpectLog(std::string text) {
  std::lock_guard guard(TheLog().lock);
  TheLog().announced.push_back({std::move(text)});
}

std::vector<std::string> LoggedLines() {
  std::lock_guard guard(TheLog().lock);
  return TheLog().lines;
}

namespace {
/// Gives tests a folder of their own, so that they neither read the user's settings nor open windows.
struct Sandbox {
  std::string folder = std::filesystem::temp_directory_path() / "vornhelm-test-XXXXXX";
  Sandbox() {
    if (!mkdtemp(folder.data())) std::abort();
    for (const char* place : {"XDG_DATA_HOME", "XDG_CACHE_HOME"}) setenv(place, folder.c_str(), 1);
    for (const char* display : {"DISPLAY", "WAYLAND_DISPLAY"}) unsetenv(display);
  }
  ~Sandbox() {
    std::error_code error;
    std::filesystem::remove_all(folder, error);
  }
};
}  // namespace

/// Replaces the system's own function. It makes sure that a file is on the disk, which tests don't need and which takes long.
extern "C" int fsync(int) { return 0; }

[[gnu::weak]] int main(int argc, char** argv) {  // benchmarks have a main() of their own
  Sandbox sandbox;
  testing::InitGoogleTest(&argc, argv);
  OnMainThread();
  LogToTerminal(false);
  AddLogSink(KeepLine);
  testing::UnitTest::GetInstance()->listeners().Append(new LogCheck);
  return RUN_ALL_TESTS();
}
