#pragma once
// The tables as files, for people who edit them and for whatever stands in for the backend.
#include <filesystem>

#include "engine/device/Files.h"
#include "game/records/tables/TitleData.h"

/// The whole text; an empty one, with an error in the log, when it can't be read.
std::string ReadFileContents(const std::filesystem::path& path);
/// Below the game's data folder. A failure is only logged.
void WriteToFile(std::string_view name, std::string_view data);

/// The title data as it was last copied from the backend, or as the table files in "tables" have it now. Some tables are
/// compressed then, as the backend does it.
TitleData GetTitleDataDictionaryFromFiles(const std::filesystem::path& content, bool ignoreCache = false);
TitleData GetTitleInternalDataDictionaryFromFiles(const std::filesystem::path& content, bool ignoreCache = false);

// For preparing data: the game itself uses none of the following.

/// JSON of a table file. Throws what is wrong in it.
template <class T> std::string CSVtoJSON(const std::filesystem::path& csvPath) {
  std::vector<T> rows;
  ReadCsv(ReadFileContents(csvPath), rows).ThrowIfAny();
  return WriteJson(rows).Text();
}
std::string CurveCSVtoJSON(const std::filesystem::path& csvPath);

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
