#pragma once
// Tools for people who prepare tables.
#include "game/records/tables/CurveData.h"
#include "game/records/tables/TableFiles.h"

/// Converts a table to JSON. Throws if anything in it is wrong.
template <class T> std::string CSVtoJSON(const std::filesystem::path& csvPath) {
  std::vector<T> rows;
  ReadCsv(ReadFileContents(csvPath), rows).ThrowIfAny();
  return WriteJson(rows).Text();
}
inline std::string CurveCSVtoJSON(const std::filesystem::path& csvPath) {
  std::vector<CurveData> curves;
  ReadCurveData(ReadFileContents(csvPath), curves).ThrowIfAny();
  return WriteJson(curves).Text();
}

/// Writes the texts of all items into one line.
template <class T> std::string SerializeToCSV(const std::vector<T>& data) {
  std::string line;
  for (const T& item : data) line += (line.empty() ? "" : ",") + FormatValue(item).Text();
  return line;
}

/// Writes a table with a column for each member.
template <class T> void ExportCsv(const std::vector<T>& genericList, const std::filesystem::path& path) {
  WriteFile(path, WriteCsv(genericList));
}
