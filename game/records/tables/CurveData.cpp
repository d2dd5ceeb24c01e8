#include "game/records/tables/CurveData.h"

#include "engine/base/Number.h"
#include "engine/base/Text.h"

float CurveData::operator[](int level) const {
  if (auto value = values.find(level); value != values.end()) return value->second;
  return values.empty() ? 0 : values.back().second;
}

const CurveData& CurveAt(const std::vector<CurveData>& curves, int place) {
  static const CurveData none;
  return place >= 0 && place < int(curves.size()) ? curves[size_t(place)] : none;
}

namespace {
/// Gives an error message, or an empty text.
std::string ReadCurveRow(std::string_view line, std::vector<CurveData>& curves) {
  std::vector<std::string_view> cells = Split(line, ',');
  std::optional<int> level = ParseNumber<int>(cells[0]);
  if (!level) return "no level: \"" + std::string(cells[0]) + "\"";
  if (cells.size() <= curves.size()) return "a curve has no value here";
  for (size_t i = 0; i < curves.size(); i++) {
    std::optional<float> value = ParseNumber<float>(cells[i + 1]);
    if (!value) return curves[i].name + ": no number: \"" + std::string(cells[i + 1]) + "\"";
    if (!curves[i].values.try_emplace(*level, *value).second) return "level " + std::to_string(*level) + " is there twice";
  }
  return {};
}
}  // namespace

Findings ReadCurveData(std::string_view text, std::vector<CurveData>& out) {
  std::string plain = Replace(text, "\r", "");
  std::vector<std::string_view> lines = Split(plain, '\n');
  std::vector<std::string_view> names = Split(lines[0], ',');
  out.assign(names.size() - 1, {});
  for (size_t i = 0; i < out.size(); i++) out[i].name = names[i + 1];

  Findings findings;
  for (size_t row = 1; row + 1 < lines.size(); row++) {
    std::string wrong = ReadCurveRow(lines[row], out);
    if (!wrong.empty()) findings.Add("row " + std::to_string(row + 1) + ", " + wrong);
  }
  return findings;
}
