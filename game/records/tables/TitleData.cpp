#include "game/records/tables/TitleData.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/records/TextCodec.h"

std::vector<std::string> DiffManifests(const std::vector<ManifestEntry>& localManifest,
                                       const std::vector<ManifestEntry>& remoteManifest) {
  std::vector<std::string> changed;
  for (const ManifestEntry& remote : remoteManifest) {
    auto local = std::ranges::find(localManifest, remote.DataName, &ManifestEntry::DataName);
    if (local == localManifest.end() || local->Version < remote.Version) changed.push_back(remote.DataName);
  }
  return changed;
}

void ReportTable(std::string_view key, std::string_view kind, const Findings& wrong, Findings& report) {
  LogError("Error deserializing {} ({}). {}", kind, key, wrong.Text());
  for (const std::string& finding : wrong.List()) report.Add(std::string(key) + ", " + finding);
}

std::optional<std::string> TitleDataText(std::string_view key, std::string_view kind, const TitleData& data, Findings& report) {
  auto value = data.find(std::string(key));
  if (value == data.end()) {
    LogError("Error. Key ({}) not found in title data.", key);
    report.Add(std::string(key) + ": the table is missing");
    return {};
  }
  std::optional<std::string> text = PlainText(value->second);
  if (!text) {
    Findings wrong;
    wrong.Add("the compressed text is damaged or too long");
    ReportTable(key, kind, wrong, report);
  }
  return text;
}

Findings ParseObjects(std::string_view text, Json& list) {
  Findings wrong;
  ParsedJson parsed = ParseJson(text);
  if (!parsed) {
    wrong.Add(parsed.failure);
  } else if (!parsed.json.IsList()) {
    wrong.Add("expected a list, found " + std::string(parsed.json.KindName()));
  } else {
    list = std::move(parsed.json);
    for (size_t i = 0; i < list.items().size(); i++)
      if (!list[i].IsObject())
        wrong.Add("[" + std::to_string(i) + "]: expected an object, found " + std::string(list[i].KindName()));
  }
  return wrong;
}

bool DeserializeCurveFromTitleData(std::string_view key, const TitleData& data, std::vector<CurveData>& curves,
                                   Findings& report) {
  return ReadTable(key, "curve data", data, curves, report, ReadCurveData);
}
