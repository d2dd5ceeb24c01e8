#pragma once
#include <functional>

#include "engine/base/Describe.h"
#include "engine/base/Findings.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"

/// Splits plain tables: the first line names the columns, a comma always ends a cell, quotes are ordinary characters.
/// Lines that are empty or begin with a comma are left out. Carriage returns are ignored, but a line with nothing else isn't
/// empty.
class CsvRows {
 public:
  explicit CsvRows(std::string_view text);
  const std::vector<std::string>& names() const { return m_names; }
  /// Reads the next row; false when there is none. More cells than columns are a finding.
  bool Next(std::vector<std::string>& cells, Findings& findings);
  /// Where the last row stands: "row 3".
  std::string Place() const { return "row " + std::to_string(m_line); }

 private:
  std::string ReadLine();
  std::string_view m_rest;
  std::vector<std::string> m_names;
  size_t m_line = 0;
  bool m_atEnd = false;
};

/// Reads a cell into a member, and gives what is wrong with it, or nothing. Enumerations are written as numbers in tables.
template <class T> std::string ReadCell(const std::string& cell, T& out) {
  if constexpr (std::same_as<T, std::string>) {
    out = Replace(cell, "\\n", "\n");
  } else if constexpr (std::is_enum_v<T>) {
    auto number = std::underlying_type_t<T>();
    std::string wrong = ReadCell(cell, number);
    if (wrong.empty()) out = T(number);
    return wrong;
  } else if constexpr (Number<T> && !std::same_as<T, bool>) {
    std::optional<T> number = ParseNumber<T>(cell);
    if (!number) return "no number for this column: \"" + cell + "\"";
    out = *number;
  } else {
    return "a member of this kind has no column";
  }
  return {};
}

/// Reads a table of records. Each column has the exact name of a member; others are ignored. Where a cell is missing or wrong,
/// the member keeps its default. Findings name row and column: "row 3, hp: …".
template <Described T> Findings ReadCsv(std::string_view text, std::vector<T>& out) {
  CsvRows rows(text);
  std::vector<std::function<std::string(const std::string&, T&)>> columns(rows.names().size());
  EachField<T>([&](std::string_view name, auto field) {
    for (size_t i = 0; i < columns.size(); i++)
      if (rows.names()[i] == name)
        columns[i] = [field](const std::string& cell, T& record) { return ReadCell(cell, record.*field); };
  });

  Findings findings;
  std::vector<std::string> cells;
  while (rows.Next(cells, findings)) {
    T& record = out.emplace_back();
    for (size_t i = 0; i < cells.size(); i++) {
      if (!columns[i]) continue;
      std::string wrong = columns[i](cells[i], record);
      if (!wrong.empty()) findings.Add(rows.Place() + ", " + rows.names()[i] + ": " + wrong);
    }
  }
  return findings;
}

/// Writes a table with a column for each member.
template <Described T> std::string WriteCsv(const std::vector<T>& records) {
  std::string text;
  auto addLine = [&](auto&& cellOf) {
    std::string line;
    EachField<T>([&](const char* name, auto field) { line += (line.empty() ? "" : ",") + cellOf(name, field); });
    text += line + "\n";
  };
  addLine([](const char* name, auto) { return std::string(name); });
  for (const T& record : records)
    addLine([&](const char*, auto field) {
      const auto& value = record.*field;
      if constexpr (std::is_enum_v<std::remove_cvref_t<decltype(value)>>)
        return std::to_string(int64_t(value));
      else if constexpr (std::constructible_from<FormatValue, decltype(value)>)
        return FormatValue(value).Text();
      else
        return std::string();
    });
  return text;
}
