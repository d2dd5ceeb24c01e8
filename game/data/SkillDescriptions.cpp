#include "game/data/SkillDescriptions.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/base/DataUtils.h"
#include "game/data/GameDataManager.h"
#include "game/data/LocalizationManager.h"

namespace {
const BuffDef* FindBuff(int id) { return Tables().BuffDefs[id]; }
const BuffDef* FindBuff(std::string_view name) { return FindBuff(BuffDef::GenerateIdFromName(name)); }

template <class... T> std::string Describe(const SkillDef& skill, const T&... values) {
  return SafeFormatDescription(GetLocalizedValue(skill.localizedDescription), values...);
}

std::string Incomplete(const SkillDef& skill) {
  LogError("The description of skill {} needs a definition that isn't there", skill.name);
  return "FORMAT_ERROR";
}

std::string DescribeExplosion(const SkillDef& skill, const AttributeLevels& levels) {
  const BuffDef* buff = FindBuff(skill.buffDebuff());
  auto level = levels.find(skill.attribute);
  if (!buff) return Incomplete(skill);
  return Describe(skill, ToInt(buff->lifeTimeInSecs), 1 + (level == levels.end() ? 0 : level->second.GetTotalValue()));
}

std::string DescribeAftershock(const SkillDef& skill, const AttributeLevels& levels) {
  const BuffDef *shock = FindBuff(skill.buffDebuff()), *stun = FindBuff("AftershockStun");
  if (!shock || !stun) return Incomplete(skill);
  return Describe(skill, ToInt(shock->lifeTimeInSecs), ToInt(stun->lifeTimeInSecs),
                  shock->GetScaledCustomDataInt("damage", levels));
}

std::string DescribeFlameOcean(const SkillDef& skill, const AttributeLevels& levels) {
  const BuffDef* fire = FindBuff("FlameOceanDebuff_Lv1");
  return fire ? Describe(skill, fire->GetScaledCustomDataInt("damage", levels)) : Incomplete(skill);
}

std::string DescribeLifeLeech(const SkillDef& skill, const AttributeLevels& levels) {
  const BuffDef* leech = FindBuff("LifeLeechBuff");
  return leech ? Describe(skill, leech->GetScaledCustomDataFloat("damage", levels)) : Incomplete(skill);
}

/// The beam's damage; how long the charge lasts.
std::string DescribeEnergyBlast(const SkillDef& skill, const AttributeLevels& levels) {
  const std::vector<SkillDef>& skills = Tables().SkillDefs.AsList();
  auto charge = std::ranges::find(skills, "EnergyBlast", &SkillDef::name),
       beam = std::ranges::find(skills, "EnergyBlastBeam", &SkillDef::name);
  const BuffDef* buff = charge == skills.end() ? nullptr : FindBuff(charge->buffDebuff());
  if (beam == skills.end() || !buff) return Incomplete(skill);
  return Describe(skill, beam->GetScaledCustomDataInt("baseDamage", levels), buff->lifeTimeInSecs);
}
}  // namespace

std::string GetOwnSkillDescription(const SkillDef& skill, const AttributeLevels& levels) {
  const std::string& kind = skill.controllerScript;
  if (kind == "Explode") return DescribeExplosion(skill, levels);
  if (kind == "AfterShock") return DescribeAftershock(skill, levels);
  if (kind == "FlameOceanSkill") return DescribeFlameOcean(skill, levels);
  if (kind == "LifeLeechSkillController") return DescribeLifeLeech(skill, levels);
  if (kind == "EnergyBlast") return DescribeEnergyBlast(skill, levels);
  return "";
}
