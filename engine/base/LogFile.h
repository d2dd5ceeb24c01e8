#pragma once
#include <string>

#include "engine/base/Log.h"

/// 2024-05-17 09:41:07.0312|WARN|Battle|the text     (local time; the plain log is called "Default")
std::string PlainLogLine(const LogLine& line);
/// One JSON object with time, level, logger, message and the line's properties.
std::string JsonLogLine(const LogLine& line);

/// Writes every line of all logs into a file, as long as it lives. The file grows over many runs; before it would pass
/// `archiveAbove` bytes, it becomes the one archive ("log.1.txt" beside "log.txt") and a new one begins.
/// If the disk can't be written, whoever logs doesn't notice.
class LogFile {
 public:
  using Form = std::string (*)(const LogLine&);
  LogFile(const std::string& path, size_t archiveAbove, Form form = PlainLogLine);
  LogFile(const LogFile&) = delete;
  ~LogFile();

 private:
  int m_sink = 0;
};
