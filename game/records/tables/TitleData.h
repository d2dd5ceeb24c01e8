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

/// The readers of single tables. A table with one bad cell is none at all: the log and the report name every such cell.
template <class T>
std::optional<std::vector<T>> DeserializeFromTitleDataCSV(std::string_view key, const TitleData& data, Findings& report);
template <class T>
std::optional<std::vector<T>> DeserializeFromTitleDataJSON(std::string_view key, const TitleData& data, Findings& report);
std::optional<std::vector<CurveData>> DeserializeCurveFromTitleData(std::string_view key, const TitleData& data,
                                                                    Findings& report);

/// The value's plain text; none, with a line in the log, when it is missing or damaged.
std::optional<std::string> TitleDataText(std::string_view key, const TitleData& data, Findings& report);
void ReportTable(std::string_view key, std::string_view kind, const Findings& wrong, Findings& report);

template <class T, class F>
std::optional<std::vector<T>> ReadTable(std::string_view key, std::string_view kind, const TitleData& data, Findings& report,
                                        F read) {
  std::optional<std::string> text = TitleDataText(key, data, report);
  if (!text) return {};
  std::vector<T> rows;
  Findings wrong = read(*text, rows);
  if (wrong.Empty()) return rows;
  ReportTable(key, kind, wrong, report);
  return {};
}

template <class T>
std::optional<std::vector<T>> DeserializeFromTitleDataCSV(std::string_view key, const TitleData& data, Findings& report) {
  return ReadTable<T>(key, "data", data, report,
                      [](const std::string& text, std::vector<T>& rows) { return ReadCsv(text, rows); });
}

template <class T>
std::optional<std::vector<T>> DeserializeFromTitleDataJSON(std::string_view key, const TitleData& data, Findings& report) {
  return ReadTable<T>(key, "data", data, report, [](const std::string& text, std::vector<T>& rows) {
    ParsedJson parsed = ParseJson(text);
    if (parsed && parsed.json.IsList()) return ReadJson(parsed.json, rows);
    Findings wrong;
    wrong.Add(parsed ? "expected a list, found " + std::string(parsed.json.KindName()) : parsed.failure);
    return wrong;
  });
}
