#include "game/data/SkillDescriptions.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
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
  return leech ? Describe(skill, leech->GetScaledCustomDataInt("damage", levels)) : Incomplete(skill);
}

/// The text has the beam's damage, and how long the charge lasts.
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

namespace {
/// Gives 0 if there is no such parameter.
float ValueOf(const IScaledDef* def, const std::string& key, const AttributeLevels& levels) {
  return def && def->HasCustomData(key) ? def->GetScaledCustomDataFloat(key, levels) : 0;
}

void Fill(std::string& text, const std::string& name, float value) {
  if (name == "firstTickHeal") value = float(ToInt(value));                                     // as in battles
  text = Replace(text, "[" + name + "]", FormatNumber(value, name == "damage" ? "0" : "0.#"));  // damage has no fractions
  text = Replace(text, "[" + name + "%]", FormatNumber(value * 100, "0.#"));
}

/// Replaces [damage] with that parameter, and [damage%] with its value in percent.
void FillParameters(std::string& text, const IScaledDef* def, const AttributeLevels& levels) {
  if (!def) return;
  for (auto& [name, value] : def->custom.members())
    if (value.IsNumber()) Fill(text, name, ValueOf(def, name, levels));
}

/// For parameters that grow with the buff's level, the first level's value is shown.
void FillParameters(std::string& text, const BuffDef* buff, const AttributeLevels& levels) {
  FillParameters(text, static_cast<const IScaledDef*>(buff), levels);
  if (!buff) return;
  for (auto& [name, values] : buff->perLevelParams) Fill(text, name, buff->GetScaledCustomDataForLevel(name, levels, 1));
  Fill(text, "lifeTimeInSecs", buff->lifeTimeInSecs);
  if (const BuffDef* next = FindBuff(buff->buffProducedName)) Fill(text, "secondsAfterwards", next->lifeTimeInSecs);
}

std::string WithoutOwnRule(const SkillDef& skill, const BuffDef* buff, const AttributeLevels& levels) {
  auto ofSkill = [&](const char* key) { return ValueOf(&skill, key, levels); };
  auto ofBuff = [&](const char* key) { return ValueOf(buff, key, levels); };
  float damage = ofSkill("damage") != 0 ? ofSkill("damage") : ofBuff("damage");
  return Describe(skill, ToInt(damage), buff ? buff->lifeTimeInSecs : 0, ofBuff("damageAddedPercent") * 100, 0,
                  ToInt(ofBuff("resistance")), ToInt(ofBuff("totalHeal")), 0, ToInt(ofBuff("damage")),
                  ToInt(ofSkill("baseDamage")), ofBuff("damageAdded"), ofBuff("energyRecoveryRateBonus") * 100,
                  ofBuff("speedBonus") * 100, ToInt(ofBuff("damageAdded")));
}

/// Gives how the buff grows, or else the one that follows it.
const AttributeScaledParam* MainScaling(const BuffDef* buff) {
  for (int links = 0; buff && links < 10; links++) {
    if (const AttributeScaledParam* scaling = buff->GetFirstAttributeScaling()) return scaling;
    buff = buff->buffProducedName.empty() ? nullptr : FindBuff(buff->buffProducedName);
  }
  return nullptr;
}
}  // namespace

std::string GetSkillDescription(const SkillDef& skill, const AttributeLevels& levels) {
  const BuffDef* buff = FindBuff(skill.buffDebuff());
  std::string text = GetOwnSkillDescription(skill, levels);
  if (text.empty()) text = WithoutOwnRule(skill, buff, levels);
  FillParameters(text, &skill, levels);
  FillParameters(text, buff, levels);
  text = WithLocalDecimals(std::move(text));
  bool interruptsCasts = uint32_t(skill.interruptFlags) & uint32_t(InterruptFlags::Cast);
  return interruptsCasts ? text + " " + GetLocalizedValue("Skill_InterruptsCasts") : text;
}

std::string GetSkillGrowth(const SkillDef& skill) {
  const AttributeScaledParam* scaling = skill.GetFirstAttributeScaling();
  if (!scaling) scaling = MainScaling(FindBuff(skill.buffDebuff()));
  if (!scaling || scaling->localizedParamName.empty()) return "";
  float value = scaling->perLevelScaleAbs != 0 ? scaling->perLevelScaleAbs : scaling->perLevelScalePctg;
  bool isShare =
      scaling->forcePercentCharacter || scaling->perLevelScalePctg != 0 || scaling->localizedParamName.ends_with("Pctg");
  std::string number = WithLocalDecimals(FormatNumber(scaling->forcePercentCharacter ? value * 100 : value, "0.##"));
  return "+" + (isShare ? GetLocalizedValueFormat("percent", number) : number) + " " +
         GetLocalizedValue(scaling->localizedParamName);
}
