#include "game/ui/monsters/ReRollConfirmationPopup/UIReRollConfirmationPopup.h"

#include "engine/ui/ImageEffect.h"
#include "game/data/GameDataLookups.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterHeads.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/monsters/MonsterGrowth.h"

const FamilySkinDef& UIReRollConfirmationPopup::Family() const {
  for (const Asset<FamilySkinDef>& family : GameDataManager::Instance().MonsterSkinDefs)
    if (family->Id == m_model->TempMonsterSkinData.skinId) return *family;
  return *GetBaseSkinForMonster(m_model->MonsterData->monsterRaceID);
}

Task<> UIReRollConfirmationPopup::OnOpen() {
  int cost = Family().ColorReRollPrice;
  bool isNew = m_model->TempMonsterSkinData.SelectedChromaOption == 0;
  titleText->SetText(GetLocalizedValueFormat("RecolorTitle", NameOfMonster(*m_model->MonsterData)));
  warning->SetText(GetLocalizedValue(isNew ? "monster_roll_first" : "monster_roll_warning"));
  price->SetText(cost == 0 ? GetLocalizedValue("slot_free") : std::to_string(cost));
  price->SetColor(m_userData->RainbowStones() >= cost ? Colour(1, 1, 1, 1) : Colour(1, 0.45f, 0.5f, 1));
  question->SetActive(isNew);
  head->object->Get<ImageEffect>()->SetEffectColor({0.16f, 0.08f, 0.32f, 1}, isNew ? 0.85f : 0.f);
  return SetImageWithMonsterHead(head, m_model->TempMonsterSkinData);
}

void UIReRollConfirmationPopup::ReRoll() {
  const FamilySkinDef& family = Family();
  if (m_userData->RainbowStones() < family.ColorReRollPrice) return UISystem::ShowToast(GetLocalizedValue("NotEnoughRBStones"));
  m_uiFacade->OpenMonsterRecolorWindow(m_model->MonsterData, m_model->TempMonsterSkinData, &family, m_model->ChromaOption,
                                       m_model->Callback);
  TriggerClose();
}
