#include "engine/base/Log.h"

#include <atomic>
#include <cstdio>
#include <mutex>
#include <optional>
#include <unistd.h>

namespace {
struct Sinks {
  std::mutex lock;
  std::vector<std::pair<int, LogSink>> list;
  int nextId = 1;
  bool terminal = true;
  bool named = false;  // whether the terminal shows named loggers
  std::vector<LogProperty> properties;
  std::atomic<LogLevel> minimum = LogLevel::Info;
};
Sinks& TheSinks() {
  static Sinks& sinks = *new Sinks;  // never destroyed, as other threads may log until the end
  return sinks;
}

void WriteToTerminal(const LogLine& line, bool named) {
  static constexpr const char* marks[] = {"debug   ", "", "warning ", "error   "};
  static const bool colours = isatty(STDERR_FILENO);
  if (!named && !line.logger.empty()) return;
  std::string logger = named ? fmt::format("[{}] ", line.logger.empty() ? "Default" : line.logger) : "";
  std::string text = fmt::format("{}{}{}\n", marks[int(line.level)], logger, PlainLogText(line.text, colours));
  std::fwrite(text.data(), 1, text.size(), stderr);  // if there is no terminal, this fails, and the game goes on
}

/// The terminal's code for a tag. Empty if this is no tag for a colour.
std::optional<std::string_view> ColourCode(std::string_view tag) {
  static constexpr std::pair<std::string_view, std::string_view> codes[] = {
      {"red", "\033[31m"},    {"green", "\033[32m"},   {"lime", "\033[92m"}, {"yellow", "\033[33m"},
      {"orange", "\033[33m"}, {"magenta", "\033[35m"}, {"blue", "\033[34m"}, {"cyan", "\033[36m"}};
  if (tag == "/color") return "\033[0m";
  if (!tag.starts_with("color=")) return {};
  for (auto& [name, code] : codes)
    if (tag.substr(6) == name) return code;
  return "";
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
  if (sinks.terminal) WriteToTerminal(line, sinks.named);
  if (line.properties && !sinks.properties.empty()) {
    std::vector<LogProperty> all = sinks.properties;
    all.insert(all.end(), line.properties->begin(), line.properties->end());
    LogLine more{line.level, line.logger, line.text, &all};
    for (auto& [id, sink] : sinks.list) sink(more);
  } else {
    for (auto& [id, sink] : sinks.list) sink(line);
  }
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

void ShowNamedLoggers(bool on) {
  Sinks& sinks = TheSinks();
  std::lock_guard guard(sinks.lock);
  sinks.named = on;
}

void SetLogProperty(std::string name, std::string value) {
  Sinks& sinks = TheSinks();
  std::lock_guard guard(sinks.lock);
  std::erase_if(sinks.properties, [&](auto& property) { return property.name == name; });
  sinks.properties.push_back({std::move(name), std::move(value)});
}

std::string PlainLogText(std::string_view text, bool forTerminal) {
  std::string plain;
  for (size_t i = 0; i < text.size(); i++) {
    size_t end = text[i] == '<' ? text.find('>', i) : text.npos;
    std::optional<std::string_view> code = end == text.npos ? std::nullopt : ColourCode(text.substr(i + 1, end - i - 1));
    if (code) {
      if (forTerminal) plain += *code;
      i = end;
    } else {
      plain += text[i] == '\033' ? '?' : text[i];  // a text from outside can't send commands to the terminal
    }
  }
  return plain;
}

void SetMinLogLevel(LogLevel level) { TheSinks().minimum = level; }
