#include "engine/base/Logger.h"

Logger Logger::With(std::string property, const FormatValue& value) const {
  Logger more = *this;
  more.m_properties.push_back({std::move(property), value.Text()});
  return more;
}

void Logger::Write(LogLevel level, std::string_view text) const { LogWrite(LogLine{level, m_name, text, &m_properties}); }

/// Fills the values into the pattern. It never throws: whatever is no placeholder for a value stays in the text.
void Logger::Fill(LogLevel level, std::string_view pattern, std::initializer_list<FormatValue> values) const {
  std::vector<LogProperty> properties = m_properties;
  std::string text;
  size_t next = 0;
  for (size_t begin; (begin = pattern.find('{')) != pattern.npos;) {
    size_t end = pattern.find('}', begin);
    if (end == pattern.npos) break;
    std::string_view hole = pattern.substr(begin + 1, end - begin - 1);
    std::optional<size_t> number = ParseNumber<size_t>(hole);
    size_t index = number ? *number : next++;
    text += pattern.substr(0, begin);
    if (index < values.size()) {
      properties.push_back({std::string(hole), values.begin()[index].Text()});
      text += properties.back().value;
    } else {
      text += pattern.substr(begin, end + 1 - begin);
    }
    pattern.remove_prefix(end + 1);
  }
  text += pattern;
  LogWrite(LogLine{level, m_name, text, &properties});
}
