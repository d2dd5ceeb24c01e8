#include "game/records/tables/IScaledDef.h"

#include "engine/base/Find.h"
#include "engine/base/Log.h"

namespace {
constexpr int mostLevels = 1000;  // levels come over the network, and a huge one would keep Apply() busy for very long
}

DefParams::DefParams(const Json& values, const std::vector<AttributeScaledParam>& scalings) {
  m_values.reserve(values.members().size());
  for (const JsonMember& member : values.members()) {
    Value& value = m_values.emplace_back();
    value.key = ParamKey(member.name).hash;
    std::optional<double> number = member.value.AsNumber();
    value.isNumber = number.has_value();
    value.number = float(number.value_or(0));
    value.whole = RoundToInt(number.value_or(0));
    auto scaling = std::ranges::find(scalings, member.name, &AttributeScaledParam::paramName);
    if (scaling != scalings.end()) value.scaling = ParamScaling(*scaling);
  }
}

bool DefParams::IsNews(const ParamKey& key) {
  if (std::ranges::find(m_reported, key.hash) != m_reported.end()) return false;
  m_reported.push_back(key.hash);
  return true;
}

DefParams::Value IScaledDef::Read(DefParams& params, const ParamKey& key, std::string_view dictionary) const {
  const DefParams::Value* value = params.Find(key);
  if (!value) {
    ReportMissing(params, key, dictionary);
    return {};
  }
  if (!value->isNumber && params.IsNews(key))
    LogError("{} - key {} is no number in {} dictionary", KindName(), key.name, dictionary);
  return *value;
}

void IScaledDef::ReportMissing(DefParams& params, const ParamKey& key, std::string_view dictionary) const {
  if (params.IsNews(key)) LogError("{} - key {} not found in {} dictionary", KindName(), key.name, dictionary);
}

std::string IScaledDef::GetCustomDataString(const ParamKey& key) const {
  return HasCustomData(key) ? custom[key.name].AsText() : "";
}

int ParamScaling::LevelsOf(const AttributeLevels& monsterAttributes) const {
  return std::min(ValueOr(monsterAttributes, attribute).GetTotalValue(), mostLevels);
}

float ParamScaling::Apply(float value, const AttributeLevels& monsterAttributes) const {
  int levels = LevelsOf(monsterAttributes);
  value += perLevelAbs * float(levels);
  if (perLevelPctg != 0)
    for (int i = 0; i < levels; i++) value += perLevelPctg * value;
  return value;
}

float IScaledDef::GetScaledCustomDataFloat(const ParamKey& key, const AttributeLevels& monsterAttributes) const {
  const DefParams::Value* value = CustomParams().Find(key);
  return value ? value->scaling.Apply(value->number, monsterAttributes) : 0;
}
