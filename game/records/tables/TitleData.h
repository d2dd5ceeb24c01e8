#pragma once
// The backend keeps the definition tables as texts, in CSV or JSON, plain or compressed.
#include "engine/base/Csv.h"
#include "game/records/tables/CurveData.h"

/// The texts by their keys.
using TitleData = std::map<std::string, std::string>;

/// The version of one key's value. The value of "Manifest" lists them all.
struct ManifestEntry {
  std::string DataName;
  int Version = 0;
  bool operator==(const ManifestEntry&) const = default;
  DESCRIBE(ManifestEntry, Nothing, FIELDS(DataName, Version))
};
/// Gives the keys that only the remote manifest has, or that have a newer version there.
std::vector<std::string> DiffManifests(const std::vector<ManifestEntry>& localManifest,
                                       const std::vector<ManifestEntry>& remoteManifest);

// In these functions `kind` is what the log calls the table.

/// Gives the value's plain text. If it is missing or damaged, the result is empty, and the log says why.
std::optional<std::string> TitleDataText(std::string_view key, std::string_view kind, const TitleData& data, Findings& report);
void ReportTable(std::string_view key, std::string_view kind, const Findings& wrong, Findings& report);

/// Reads a JSON list in which everything is an object.
Findings ParseObjects(std::string_view text, Json& list);

template <class T, class F>
bool ReadTable(std::string_view key, std::string_view kind, const TitleData& data, std::vector<T>& rows, Findings& report,
               F read) {
  std::optional<std::string> text = TitleDataText(key, kind, data, report);
  if (!text) return false;
  Findings wrong = read(*text, rows);
  if (!wrong.Empty()) ReportTable(key, kind, wrong, report);
  return wrong.Empty();
}

// These functions read a single table. If any cell is wrong, they return false, and the log and the report list all wrong cells.
// The rows may then only be used for further checks.

template <class T>
[[nodiscard]] bool DeserializeFromTitleDataCSV(std::string_view key, const TitleData& data, std::vector<T>& rows,
                                               Findings& report) {
  return ReadTable(key, "data", data, rows, report, [](const std::string& text, auto& out) { return ReadCsv(text, out); });
}

template <class T>
[[nodiscard]] bool DeserializeFromTitleDataJSON(std::string_view key, const TitleData& data, std::vector<T>& rows,
                                                Findings& report) {
  return ReadTable(key, "data", data, rows, report, [](const std::string& text, auto& out) {
    Json list;
    Findings wrong = ParseObjects(text, list);
    return wrong.Empty() ? ReadJson(list, out) : wrong;
  });
}

[[nodiscard]] bool DeserializeCurveFromTitleData(std::string_view key, const TitleData& data, std::vector<CurveData>& curves,
                                                 Findings& report);
