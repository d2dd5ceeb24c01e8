#include "game/ui/monsters/MonsterStyleScreen/UIMonsterStyleTab.h"

#include <algorithm>

#include "engine/objects/World.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/widgets/CustomButton.h"
#include "game/ui/monsters/MonsterEditorScreen/UIMonsterEditorPopup.h"

Task<> UIMonsterStyleTab::OnOpen() {
  Show();
  return DoneTask();
}

void UIMonsterStyleTab::Show() {
  const MonsterData& monster = *m_model->MonsterData;
  std::vector<const StyleLearningDef*> known;
  for (const StyleLearningDef& def : Tables().StyleLearningDefs)
    if (def.MonsterRaceID == monster.monsterRaceID.text()) known.push_back(&def);
  std::ranges::stable_sort(known, std::greater(), &StyleLearningDef::MinLevel);
  while (styles->childCount() < known.size()) world().Instantiate(cellTemplate, styles.Get());
  for (size_t i = 0; i < styles->childCount(); i++) {
    styles->Child(i)->SetActive(i < known.size());
    if (i < known.size()) styles->Child(i)->Get<UIStyleElementPanel>()->Show(known[i]->StyleId, known[i]->MinLevel, monster);
  }
  const BattleStyleDef* current = Tables().BattleStyleDefs[monster.styleID];
  currentPanel->SetActive(current);
  if (!current) return;
  currentIcon->SetSprite(GetSpriteForStyle(current->id));
  currentName->SetText(GetLocalizedValue(current->displayName));
  currentDescription->SetText(GetLocalizedValue(current->description));
}

void UIMonsterStyleTab::OnStyleSelected(int styleId) {
  m_model->MonsterData->styleID = styleId;
  object->Above<UIMonsterEditorPopup>()->Keep();
  Show();
}

void UIStyleElementPanel::Show(int styleId, int neededLevel, const MonsterData& monster) {
  m_style = styleId;
  m_isLocked = monster.level < neededLevel;
  icon->SetSprite(GetSpriteForStyle(styleId));
  name->SetText(GetLocalizedValue(Tables().BattleStyleDefs[styleId]->displayName));
  selection->SetActive(monster.styleID == styleId);
  locked->SetActive(m_isLocked);
  levelText->SetText(std::to_string(neededLevel));
  m_neededLevel = neededLevel;
}

void UIStyleElementPanel::OnClick() {
  if (!m_isLocked) return object->Above<UIMonsterStyleTab>()->OnStyleSelected(m_style);
  object->Get<PressFeedback>()->Refuse();
  UISystem::ShowToast(GetLocalizedValueFormat("monster_from_level", m_neededLevel));
}
