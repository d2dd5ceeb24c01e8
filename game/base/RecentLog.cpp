#include "game/base/RecentLog.h"

#include <deque>
#include <mutex>

#include "engine/base/LogFile.h"

namespace {
constexpr size_t mostLines = 2000;
std::mutex s_lock;
std::deque<std::string>& Lines() {
  static std::deque<std::string>& lines = *new std::deque<std::string>;  // never destroyed, as others may log until the end
  return lines;
}
}  // namespace

void KeepRecentLog() {
  AddLogSink([](const LogLine& line) {
    std::lock_guard guard(s_lock);
    Lines().push_back(PlainLogLine(line));
    if (Lines().size() > mostLines) Lines().pop_front();
  });
}

std::string RecentLog() {
  std::lock_guard guard(s_lock);
  std::string text;
  for (const std::string& line : Lines()) text += line + "\n";
  return text;
}
