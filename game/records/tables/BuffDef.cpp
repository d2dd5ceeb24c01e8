#include "game/records/tables/BuffDef.h"

#include "engine/base/Log.h"

std::string BuffDef::GetCustomDataString(const ParamKey& key) const {
  if (!HasCustomData(key)) ReportMissing(CustomParams(), key, "customData");
  return IScaledDef::GetCustomDataString(key);
}

std::optional<std::vector<std::string>> BuffDef::GetCustomDataStringList(const ParamKey& key) const {
  if (!HasCustomData(key)) {
    ReportMissing(CustomParams(), key, "customData");
    return {};
  }
  std::vector<std::string> list;
  Findings wrong = ReadJson(GetCustomDataString(key), list);
  if (!wrong.Empty() && CustomParams().IsNews(key))
    LogError("{} - key {} is no list of texts: {}", KindName(), key.name, wrong.Text());
  return list;
}

int BuffDef::GetScaledCustomDataInt(const ParamKey& key, const AttributeLevels& monsterAttributes) const {
  return ToInt(GetScaledCustomDataFloat(key, monsterAttributes));
}

float BuffDef::GetCustomDataForLevel(std::string_view key, int buffLevel) const {
  auto values = perLevelParams.find(key);
  if (values == perLevelParams.end() || values->second.empty()) return 0;
  int place = std::clamp(buffLevel, 1, int(values->second.size()));
  return values->second[size_t(place - 1)];
}

float BuffDef::GetScaledCustomDataForLevel(std::string_view key, const AttributeLevels& monsterAttributes, int buffLevel) const {
  float value = GetCustomDataForLevel(key, buffLevel);
  auto scaling = std::ranges::find(attributeScaledParams, key, &AttributeScaledParam::paramName);
  return scaling == attributeScaledParams.end() ? value : ParamScaling(*scaling).Apply(value, monsterAttributes);
}
