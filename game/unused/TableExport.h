#pragma once
// For people who prepare tables.
#include "game/records/tables/CurveData.h"
#include "game/records/tables/TableFiles.h"

/// JSON of a table file. Throws what is wrong in it.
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

/// The items' texts in one line.
template <class T> std::string SerializeToCSV(const std::vector<T>& data) {
  std::string line;
  for (const T& item : data) line += (line.empty() ? "" : ",") + FormatValue(item).Text();
  return line;
}

/// A table of all members.
template <class T> void ExportCsv(const std::vector<T>& genericList, const std::filesystem::path& path) {
  WriteFile(path, WriteCsv(genericList));
}
