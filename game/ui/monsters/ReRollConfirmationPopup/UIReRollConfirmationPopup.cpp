#include "game/ui/monsters/ReRollConfirmationPopup/UIReRollConfirmationPopup.h"

#include "engine/ui/ImageEffect.h"
#include "game/base/AudioManager.h"
#include "game/base/DataKeys.h"
#include "game/data/GameDataLookups.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterGrowth.h"
#include "game/data/MonsterHeads.h"

const FamilySkinDef& UIReRollConfirmationPopup::Family() const {
  Asset<FamilySkinDef> chosen = FindSkin(m_model->TempMonsterSkinData.skinId.text());
  return chosen ? *chosen : *GetBaseSkinForMonster(m_model->MonsterData->monsterRaceID);
}

Task<> UIReRollConfirmationPopup::OnOpen() {
  bool isNew = m_model->TempMonsterSkinData.SelectedChromaOption == 0;
  titleText->SetText(GetLocalizedValueFormat("RecolorTitle", NameOfMonster(*m_model->MonsterData)));
  warning->SetText(GetLocalizedValue(isNew ? "monster_roll_first" : "monster_roll_warning"));
  price->Show(PlayfabKeys::CURRENCY_NAME_RAINBOW_STONES, Family().ColorReRollPrice);
  question->SetActive(isNew);
  head->object->Get<ImageEffect>()->SetEffectColor({0.16f, 0.08f, 0.32f, 1}, isNew ? 0.85f : 0.f);
  return SetImageWithMonsterHead(head, m_model->TempMonsterSkinData);
}

void UIReRollConfirmationPopup::ReRoll() {
  const FamilySkinDef& family = Family();
  if (!price->CanPay()) return;
  m_audio->PlayOneShot("RollDice");  // is heard until the next window has opened
  m_uiFacade->OpenMonsterRecolorWindow(m_model->MonsterData, m_model->TempMonsterSkinData, &family, m_model->ChromaOption,
                                       m_model->Callback);
  TriggerClose();
}
