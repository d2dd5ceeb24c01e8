#pragma once
#include <initializer_list>

#include "engine/base/Format.h"
#include "engine/base/Log.h"

/// A named log whose lines carry values beside their text:
///
///   Logger battle = Logger("Battle").With("BattleId", id);
///   battle.Info("{Monster} fell after {Seconds} s", name, 12.5);
///
/// The holes are filled in their order, and each value is also a property of that name; {0}, {1} … choose by number.
class Logger {
 public:
  explicit Logger(std::string name) : m_name(std::move(name)) {}
  /// A copy whose lines all carry this too.
  Logger With(std::string property, const FormatValue& value) const;

  template <class... A> void Info(std::string_view pattern, const A&... values) const {
    Fill(LogLevel::Info, pattern, {FormatValue(values)...});
  }
  template <class... A> void Warning(std::string_view pattern, const A&... values) const {
    Fill(LogLevel::Warning, pattern, {FormatValue(values)...});
  }
  template <class... A> void Error(std::string_view pattern, const A&... values) const {
    Fill(LogLevel::Error, pattern, {FormatValue(values)...});
  }
  /// The text as it stands, braces and all.
  void Write(LogLevel level, std::string_view text) const;

 private:
  void Fill(LogLevel level, std::string_view pattern, std::initializer_list<FormatValue> values) const;
  std::string m_name;
  std::vector<LogProperty> m_properties;
};
