#include "game/records/tables/SkillDef.h"

#include "engine/base/Log.h"

void SkillDef::ProcessInterruptFlags() {
  uint32_t flags = uint32_t(interruptFlags);
  for (InterruptFlags flag : interruptFlagsList) flags |= uint32_t(flag);
  interruptFlags = InterruptFlags(flags);
}

void SkillDef::SetCustomDataInt(const ParamKey& key, int value) {
  if (!custom.Has(key.name)) return LogError("SetCustomDataInt called with an invalid key");
  custom.Set(key.name, value);
  m_custom.Reset();
}

int SkillDef::GetScaledCustomDataInt(const ParamKey& key, const AttributeLevels& monsterAttributes) const {
  const DefParams::Value* value = CustomParams().Find(key);
  if (!value) return 0;
  int levels = LevelsOf(value->scaling, monsterAttributes);
  if (levels == 0) return value->whole;
  int result = SaturateAdd(value->whole, ToInt(value->scaling->perLevelScaleAbs * float(levels)));
  if (value->scaling->perLevelScalePctg != 0)
    for (int i = 0; i < levels; i++) result = SaturateAdd(result, ToInt(value->scaling->perLevelScalePctg * float(result)));
  return result;
}
