#include "game/data/SkillDescriptions.h"

#include <algorithm>
#include <set>

#include "engine/base/Text.h"
#include "engine/testing/Testing.h"
#include "game/base/GameConfig.h"
#include "game/data/LocalizationManager.h"
#include "game/data/TestGameData.h"

namespace {
/// Parameters that players needn't know, as they only say how something moves, looks or is computed.
const std::set<std::string_view> inner = {
    "calmDownCastTime", "calmDownIcon",       "calmDownMpCost", "castTimeReduction", "clockwise",
    "cooldownPoint",    "damageCooldownTime", "levelOfSleep",   "loseControlLevel",  "maxBonusLevel",
    "middlePoint",      "moveSpeed",          "originY",        "projectileStep",    "radius",
    "rammingTime",      "returningTime",      "size",           "spawnAngle",        "speed",
    "threshold",        "waitingShotTime"};
bool IsInner(const std::string& name) { return inner.contains(name) || std::isdigit(name.back()); }  // or a level of the fury
bool Has(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

std::set<std::string> NumbersIn(std::string text) {
  for (size_t i = 1; i + 1 < text.size(); i++)
    if (text[i] == ',' && std::isdigit(text[i - 1]) && std::isdigit(text[i + 1])) text[i] = '.';  // as in German
  std::set<std::string> numbers;
  for (size_t i = 0; i < text.size(); i++) {
    size_t start = i;
    while (i < text.size() && (std::isdigit(text[i]) || (text[i] == '.' && i + 1 < text.size() && std::isdigit(text[i + 1]))))
      i++;
    if (i > start) numbers.insert(text.substr(start, i - start));
  }
  return numbers;
}

/// Gives the parameters that the text doesn't contain, neither as numbers nor in percent.
std::string Untold(const IScaledDef& def, const std::set<std::string>& told) {
  std::string missing;
  for (auto& [name, value] : def.custom.members())
    if (std::optional<double> number = value.AsNumber(); value.IsNumber() && !IsInner(name))
      if (!told.contains(FormatNumber(*number, "0.#")) && !told.contains(FormatNumber(100 * *number, "0.#")))
        missing += " " + name;
  return missing;
}

/// False if the buff ends when the monster stops running.
bool HasLength(const SkillDef& skill, const BuffDef& buff) {
  bool runs = skill.movementType == MovementType::Melee || skill.movementType == MovementType::Charge ||
              skill.movementType == MovementType::Custom;
  return buff.lifeTimeInSecs > 0 && (buff.isDebuff || !runs) && skill.controllerScript != "PlanetSkill";
}
}  // namespace

TEST(SkillDescriptions, SayWhatTheTablesSay) {
  TestGameData data;
  LocalizationManager& texts = LocalizationManager::Instance();
  auto load = [&] {
    Task<bool> loading = texts.LoadLocalizationAssets();
    MainLoop::Get().RunUntil([&] { return loading.Done(); }, 30);
  };
  load();
  std::string first = texts.CurLanguage()->LanguageIsoCode;
  for (const Asset<LocalizedLanguageDef>& language : std::vector(texts.LanguageDefs())) {
    texts.SetLanguage(language->LanguageIsoCode);
    load();
    for (const SkillDef& skill : Tables().SkillDefs) {
      std::string raw = GetLocalizedValue(skill.localizedDescription), text = GetSkillDescription(skill, {});
      SCOPED_TRACE(language->LanguageIsoCode + " " + skill.name + ": " + text);
      EXPECT_TRUE(text.find_first_of("{[") == text.npos && !Has(text, "FORMAT_ERROR")) << "a hole stayed open";
      for (const std::string& number : NumbersIn(raw))
        EXPECT_TRUE(Has(raw, "{" + number + "}")) << number << " is written by hand, and may change in the tables";
      std::set<std::string> told = NumbersIn(text);
      EXPECT_EQ(Untold(skill, told), "");
      const BuffDef* buff = Tables().BuffDefs[skill.buffDebuff()];
      if (!buff) continue;
      EXPECT_EQ(Untold(*buff, told), "") << "of its buff";
      EXPECT_TRUE(!HasLength(skill, *buff) || told.contains(FormatNumber(buff->lifeTimeInSecs, "0.#"))) << "how long it lasts";
    }
    const SkillDef& tailwind = *std::ranges::find(Tables().SkillDefs.AsList(), "Tailwind", &SkillDef::name);
    std::string grown = GetSkillDescription(tailwind, {{Attribute::Wind, ModifiableIntStat(20)}});
    EXPECT_TRUE(Has(grown, "26")) << "10 and 0.8 for each level: " << grown;
    const SkillDef& graze = *std::ranges::find(Tables().SkillDefs.AsList(), "Graze", &SkillDef::name);
    std::string heals = GetSkillDescription(graze, {{Attribute::Plant, ModifiableIntStat(3)}});
    EXPECT_TRUE(Has(heals, " 3 ")) << "3.9 heals 3 hit points: " << heals;
    EXPECT_TRUE(Has(GetLocalizedValue("Style_BattleTimeStyle_Desc"), FormatNumber(GameConfig::PATIENT_STYLE_TIMER, "0")));
  }
  texts.SetLanguage(first);
  load();
}
