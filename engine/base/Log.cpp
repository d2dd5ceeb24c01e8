#include "engine/base/Log.h"

#include <atomic>
#include <cstdio>
#include <mutex>

namespace {
struct Sinks {
  std::mutex lock;
  std::vector<std::pair<int, LogSink>> list;
  int nextId = 1;
  bool terminal = true;
  std::atomic<LogLevel> minimum = LogLevel::Info;
};
Sinks& TheSinks() {
  static Sinks& sinks = *new Sinks;  // never destroyed: other threads may log until the very end
  return sinks;
}

void WriteToTerminal(const LogLine& line) {
  static constexpr const char* marks[] = {"debug   ", "", "warning ", "error   "};
  std::string_view logger = line.logger;
  fmt::print(stderr, "{}{}{}{}\n", marks[int(line.level)], logger, logger.empty() ? "" : ": ", line.text);
}
}  // namespace

void LogWrite(LogLevel level, std::string_view logger, fmt::string_view pattern, fmt::format_args args) {
  if (level < TheSinks().minimum) return;
  std::string text;
  try {
    text = fmt::vformat(pattern, args);
  } catch (const std::exception& failure) {
    text = std::string(pattern.data(), pattern.size()) + " (" + failure.what() + ")";
  }
  LogWrite(LogLine{level, logger, text});
}

void LogWrite(const LogLine& line) {
  Sinks& sinks = TheSinks();
  if (line.level < sinks.minimum) return;
  std::lock_guard guard(sinks.lock);
  if (sinks.terminal) WriteToTerminal(line);
  for (auto& [id, sink] : sinks.list) sink(line);
}

int AddLogSink(LogSink sink) {
  Sinks& sinks = TheSinks();
  std::lock_guard guard(sinks.lock);
  sinks.list.emplace_back(sinks.nextId, std::move(sink));
  return sinks.nextId++;
}

void RemoveLogSink(int id) {
  Sinks& sinks = TheSinks();
  std::lock_guard guard(sinks.lock);
  std::erase_if(sinks.list, [id](auto& entry) { return entry.first == id; });
}

void LogToTerminal(bool on) {
  Sinks& sinks = TheSinks();
  std::lock_guard guard(sinks.lock);
  sinks.terminal = on;
}

void SetMinLogLevel(LogLevel level) { TheSinks().minimum = level; }
