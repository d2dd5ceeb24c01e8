#pragma once
// Log lines for the engine and the game, from any thread. Only Log.cpp knows the library that writes files.
#include <fmt/core.h>
#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

enum class LogLevel { Debug, Info, Warning, Error };

/// A value that a log line names, so that the log can be searched for it.
struct LogProperty {
  std::string name;
  std::string value;
};

struct LogLine {
  LogLevel level;
  std::string_view logger;  // empty for the plain log
  std::string_view text;
  const std::vector<LogProperty>* properties = nullptr;
};

void LogWrite(LogLevel level, std::string_view logger, fmt::string_view pattern, fmt::format_args args);
void LogWrite(const LogLine& line);

template <class... A> void LogInfo(fmt::format_string<A...> pattern, A&&... args) {
  LogWrite(LogLevel::Info, {}, pattern, fmt::make_format_args(args...));
}
template <class... A> void LogWarning(fmt::format_string<A...> pattern, A&&... args) {
  LogWrite(LogLevel::Warning, {}, pattern, fmt::make_format_args(args...));
}
template <class... A> void LogError(fmt::format_string<A...> pattern, A&&... args) {
  LogWrite(LogLevel::Error, {}, pattern, fmt::make_format_args(args...));
}

/// Gets each line. It is called while the log is locked, on the thread that logs, and must not log itself.
using LogSink = std::function<void(const LogLine&)>;
int AddLogSink(LogSink sink);
void RemoveLogSink(int id);
/// Whether lines are also written to the terminal. At first they are, but not in tests.
void LogToTerminal(bool on);
/// Whether the terminal also shows the lines of named loggers. Then each line begins with its logger's name, "Default" if it has
/// none.
void ShowNamedLoggers(bool on);
/// Adds a property to all later lines, such as the program's version.
void SetLogProperty(std::string name, std::string value);
/// Replaces colour tags, <color=cyan>like these</color>, by colours of the terminal, or removes them.
std::string PlainLogText(std::string_view text, bool forTerminal = false);
void SetMinLogLevel(LogLevel level);
