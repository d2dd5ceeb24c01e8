#include "tools/gallery/SampleLooks.h"

#include "engine/objects/World.h"
#include "engine/ui/Label.h"
#include "game/data/GameDataManager.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterHeads.h"
#include "tools/gallery/SampleData.h"

namespace {
Ref<Image> AddPicture(Object& parent, const std::string& name) { return &parent.world().Create(name, &parent)->Add<Image>(); }

void AddText(Object& parent, const std::string& text) {
  Label& label = parent.world().Create("Text", &parent)->Add<Label>();
  label.SetText(text);
  label.SetFontSize(26);
  label.SetColor({0.25f, 0.15f, 0.3f, 1});
}
}  // namespace

void SampleLooks::OnCreate() { Fill().Forget(); }

Task<> SampleLooks::Fill() {
  co_await LoadSampleData();
  for (const char* skin : {"base", "dusk"})
    for (const MonsterDef& race : Tables().MonsterDefs) {
      if (race.raceOrder % 2 == 0) continue;  // there is room for half of them
      MonsterSkinData look(race.monsterRaceID, skin);
      if (look.skinId == "dusk") look.ColorIndices.fill(race.raceOrder / 2 % 4);
      SetImageWithMonsterHead(AddPicture(*heads, race.name), look).Forget();
    }
  for (Attribute attribute : AttributesArray) AddPicture(*icons, "Attribute")->SetSprite(GetIconForAttribute(attribute));
  for (const SkillDef& skill : Tables().SkillDefs)
    if (skill.id % 9 == 0) SetImageWithSkillIcon_BySkillId_Async(AddPicture(*icons, skill.name), skill.id).Forget();
  SetImageWithSkillIcon_ByIndex_Async(AddPicture(*icons, "Missing"), -1).Forget();
  for (const char* language : {"EN", "DE"}) {
    LocalizationManager texts;
    for (const char* file : {"tables", "alerts"})
      texts.LoadLocalizedText(*Assets().Now<TextFile>(std::string("texts/") + language + "/" + file));
    for (const char* key : {"Skill_Claws", "Skill_Claws_Desc", "Monster_Puddlepup_Desc", "UPDATE_MSG"})
      AddText(*this->texts, texts.GetLocalizedValue(key));
  }
}
