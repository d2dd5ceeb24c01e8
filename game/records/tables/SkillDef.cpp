/*
 * Merges interrupt flags from text or a list into one set of bits, and changes or scales
 * whole-number parameters, with sums that saturate instead of overflowing.
 */
#include "game/records/tables/SkillDef.h"

#include "engine/base/Log.h"

void ReadValue(JsonReader& reader, const Json& json, InterruptFlags& out) {
  // Numbers and text without a comma go to the general reader; naming the template argument there
  // keeps this overload from calling itself.
  if (!json.IsText() || json.text()->find(',') == std::string::npos) return ReadValue<InterruptFlags>(reader, json, out);
  auto flags = InterruptFlags::None;
  for (std::string_view name : Split(*json.text(), ',')) {
    auto flag = InterruptFlags::None;
    ReadValue<InterruptFlags>(reader, Json(Trim(name)), flag);
    flags = InterruptFlags(uint32_t(flags) | uint32_t(flag));
  }
  out = flags;
}

void SkillDef::ProcessInterruptFlags() {
  uint32_t flags = uint32_t(interruptFlags);
  for (InterruptFlags flag : interruptFlagsList) flags |= uint32_t(flag);
  interruptFlags = InterruptFlags(flags);
}

void SkillDef::SetCustomDataInt(const ParamKey& key, int value) {
  if (!custom.Has(key.name)) return LogError("SetCustomDataInt called with an invalid key");
  custom.Set(key.name, value);
  // Drops what was derived from custom, so that the next read sees the new value.
  m_custom.Reset();
}

int SkillDef::GetScaledCustomDataInt(const ParamKey& key, const AttributeLevels& monsterAttributes) const {
  const DefParams::Value* value = CustomParams().Find(key);
  if (!value) return 0;
  const ParamScaling& scaling = value->scaling;
  int levels = scaling.LevelsOf(monsterAttributes);
  int result = SaturateAdd(value->whole, ToInt(scaling.perLevelAbs * float(levels)));
  // Growth compounds, and what each level adds is cut to a whole number: 10 with 2 and 0.1 per
  // level gives 16 at level 3, then 17, 18 and 19.
  if (scaling.perLevelPctg != 0)
    for (int i = 0; i < levels; i++) result = SaturateAdd(result, ToInt(scaling.perLevelPctg * float(result)));
  return result;
}
