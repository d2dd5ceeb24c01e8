#pragma once
// Log lines for the engine and the game, from any thread. Only Log.cpp knows the library that writes files.
#include <fmt/core.h>
#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

enum class LogLevel { Debug, Info, Warning, Error };

/// A named hole's value in a structured line.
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

/// Where lines go. The sink is called under the log's lock, on the writing thread, and must not log itself.
using LogSink = std::function<void(const LogLine&)>;
int AddLogSink(LogSink sink);
void RemoveLogSink(int id);
/// The terminal is a sink of its own: on at the start, off in tests.
void LogToTerminal(bool on);
/// The terminal leaves out the lines of named loggers until this is on; then it tells every line's logger, "Default" for
/// the plain log.
void ShowNamedLoggers(bool on);
/// Properties that every structured line carries, as the program's version.
void SetLogProperty(std::string name, std::string value);
/// Texts may hold colour tags, <color=cyan>like these</color>: for a terminal they become its colours, else they vanish.
std::string PlainLogText(std::string_view text, bool forTerminal = false);
void SetMinLogLevel(LogLevel level);
