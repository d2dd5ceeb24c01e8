#include "game/data/SkillDescriptions.h"

#include "engine/testing/Testing.h"
#include "game/data/LocalizationManager.h"
#include "game/data/TestGameData.h"

TEST(SkillDescriptions, FillTheHolesOfTheirTexts) {
  TestGameData data;
  Task<bool> texts = LocalizationManager::Instance().LoadLocalizationAssets();
  MainLoop::Get().RunUntil([&] { return texts.Done(); }, 30);
  std::string own;
  for (const SkillDef& skill : Tables().SkillDefs) {
    std::string text = GetOwnSkillDescription(skill, {{skill.attribute, ModifiableIntStat(2)}});
    if (text.empty()) continue;
    own += skill.name + " ";
    EXPECT_TRUE(text.find_first_of("{[") == text.npos && text != "FORMAT_ERROR") << skill.name << ": " << text;
  }
  EXPECT_EQ(own, "AfterShock EnergyBlast EnergyBlastBeam ColorExplosion LifeLeech FlameOcean ");
}
