#include "game/ui/monsters/MonsterAttributesScreen/UIMonsterAttributesTab.h"

#include <algorithm>

#include "engine/base/Find.h"
#include "engine/objects/World.h"
#include "game/data/GameDataLookups.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterGrowth.h"
#include "game/ui/monsters/MonsterEditorScreen/UIMonsterEditorPopup.h"

namespace {
bool IsMain(const MonsterDef& race, Attribute attribute) {
  return int(attribute) == race.mainAttribute1 || int(attribute) == race.mainAttribute2;
}

/// Whether one of the monster's four skills uses the attribute.
bool IsUsed(const MonsterData& monster, Attribute attribute) {
  for (int slot = 0; slot < 4; slot++)
    if (const SkillDef* skill = Tables().SkillDefs[monster.GetSkill(slot)]; skill && skill->attribute == attribute) return true;
  return false;
}

int LevelOf(const MonsterData& monster, Attribute attribute) { return ValueOr(monster.attributeLevels, attribute).baseValue; }
}  // namespace

Task<> UIMonsterAttributesTab::OnOpen() {
  Show();
  ShowSkills();
  return DoneTask();
}

void UIMonsterAttributesTab::Show() {
  MonsterData& monster = *m_model->MonsterData;
  const MonsterDef& race = *Tables().MonsterDefs[monster.monsterRaceID];
  int points = MonsterGrowth(monster).points, left = points - GetAssignedAttributePoints(monster);
  remaining->SetText(std::to_string(left));
  budget->SetText(GetLocalizedValueFormat("monster_points_left", points));
  std::vector<Attribute> attributes;
  for (const EnumName<Attribute>& each : EnumNames(static_cast<const Attribute*>(nullptr))) attributes.push_back(each.value);
  std::ranges::stable_sort(attributes, std::greater(), [&](Attribute attribute) { return IsUsed(monster, attribute); });
  std::ranges::stable_sort(attributes, std::greater(), [&](Attribute attribute) {
    return int(attribute) == race.mainAttribute1 ? 2 : int(IsMain(race, attribute));
  });
  while (grid->childCount() < attributes.size()) world().Instantiate(rowTemplate, grid.Get());
  for (size_t i = 0; i < attributes.size(); i++) grid->Child(i)->Get<UIAttributePanel>()->Show(monster, attributes[i], left);
}

void UIMonsterAttributesTab::ShowSkills() {
  for (size_t slot = 0; slot < skills->childCount(); slot++) {
    Object& place = *skills->Child(slot);
    const SkillDef* skill = Tables().SkillDefs[m_model->MonsterData->GetSkill(int(slot))];
    place.SetActive(skill);
    if (!skill) continue;
    place.Find("AttributeIcon")->Get<Image>()->SetSprite(GetIconForAttribute(skill->attribute));
    SetImageWithSkillIcon_BySkillId_Async(place.Find("SkillIcon")->Get<Image>(), skill->id).Forget();
  }
}

void UIMonsterAttributesTab::Change(Attribute attribute, int by) {
  MonsterData& monster = *m_model->MonsterData;
  int level = LevelOf(monster, attribute) + by;
  if (level > 0)
    monster.attributeLevels[attribute].SetBaseValue(level);
  else
    monster.attributeLevels.erase(attribute);
  object->Above<UIMonsterEditorPopup>()->Keep();
  Show();
}

void UIMonsterAttributesTab::OnSkillClicked(int slot) {
  m_gameUIFacade->OpenSkillInfoPopup(m_model->MonsterData, m_model->MonsterData->GetSkill(slot));
}

void UIAttributePanel::Show(const MonsterData& monster, Attribute attribute, int left) {
  m_attribute = attribute;
  const MonsterDef& race = *Tables().MonsterDefs[monster.monsterRaceID];
  const CurveData& costs = AttributeCostCurve(race, attribute);
  int now = LevelOf(monster, attribute);
  auto total = [&](int at) { return at > 0 ? int(costs[at]) : 0; };
  int next = total(now + 1) - total(now);
  bool canGrow = int(costs.values.size()) > now + 1;
  object->name = NameOf(attribute);
  mainBackground->SetActive(IsMain(race, attribute));
  icon->SetSprite(GetIconForAttribute(attribute));
  name->SetText(GetLocalizedValue(NameOf(attribute)));
  level->SetText(std::to_string(now));
  cost->SetText(canGrow ? std::to_string(next) : "");
  refund->SetText(now > 0 ? std::to_string(total(now) - total(now - 1)) : "");
  raise->SetInteractable(canGrow && next <= left);
  lower->SetInteractable(now > 0);
}
