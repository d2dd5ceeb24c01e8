#include "engine/base/LogFile.h"

#include <fmt/format.h>
#include <spdlog/sinks/rotating_file_sink.h>

#include "engine/base/Dates.h"
#include "engine/base/JsonValue.h"

namespace {
std::string_view LevelName(LogLevel level) {
  static constexpr std::string_view names[] = {"DEBUG", "INFO", "WARN", "ERROR"};
  return names[size_t(level)];
}
std::string_view LoggerName(const LogLine& line) { return line.logger.empty() ? "Default" : line.logger; }
}  // namespace

std::string PlainLogLine(const LogLine& line) {
  DateTime::Parts at = Clock().LocalNow().parts();
  return fmt::format("{:04}-{:02}-{:02} {:02}:{:02}:{:02}.{:04}|{}|{}|{}", at.year, at.month, at.day, at.hour, at.minute,
                     at.second, at.fraction / 1000, LevelName(line.level), LoggerName(line), PlainLogText(line.text));
}

std::string JsonLogLine(const LogLine& line) {
  Json json = Json::Object({{"time", Clock().Now().Text()},
                            {"level", LevelName(line.level)},
                            {"logger", LoggerName(line)},
                            {"message", PlainLogText(line.text)}});
  if (line.properties)
    for (const LogProperty& property : *line.properties) json.Set(property.name, property.value);
  return json.Text();
}

LogFile::LogFile(const std::string& path, size_t archiveAbove, Form form) {
  try {
    auto file = std::make_shared<spdlog::sinks::rotating_file_sink_st>(path, archiveAbove, 1);
    file->set_pattern("%v");
    m_sink = AddLogSink([file, form](const LogLine& line) {
      try {
        std::string text = form(line);
        file->log(spdlog::details::log_msg(spdlog::string_view_t(), spdlog::level::info, text));
        file->flush();
      } catch (const std::exception&) {  // the disk may be full; the terminal still shows the line
      }
    });
  } catch (const std::exception& failure) {
    LogError("no log file: {}", failure.what());
  }
}

LogFile::~LogFile() {
  if (m_sink) RemoveLogSink(m_sink);
}
