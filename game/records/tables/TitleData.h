#pragma once
// The backend keeps the definition tables as texts: CSV or JSON, plain or compressed.
#include "engine/base/Csv.h"
#include "game/records/tables/CurveData.h"

/// Texts by their keys.
using TitleData = std::map<std::string, std::string>;

/// The version of one key's value. The value "Manifest" lists them.
struct ManifestEntry {
  std::string DataName;
  int Version = 0;
  bool operator==(const ManifestEntry&) const = default;
  DESCRIBE(ManifestEntry, Nothing, FIELDS(DataName, Version))
};
/// The keys whose values are new or newer there.
std::vector<std::string> DiffManifests(const std::vector<ManifestEntry>& localManifest,
                                       const std::vector<ManifestEntry>& remoteManifest);

// `kind` is what lines in the log call the table.

/// The value's plain text; none, with a line in the log, when it is missing or damaged.
std::optional<std::string> TitleDataText(std::string_view key, std::string_view kind, const TitleData& data, Findings& report);
void ReportTable(std::string_view key, std::string_view kind, const Findings& wrong, Findings& report);

/// A list with nothing but objects in it.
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

// The readers of single tables. One bad cell spoils a table: they give false, the log and the report name every such cell,
// and the rows are good for nothing but further checks.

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
