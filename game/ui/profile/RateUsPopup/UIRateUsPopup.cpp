#include "game/ui/profile/RateUsPopup/UIRateUsPopup.h"

#include "game/base/StorePage.h"
#include "game/data/MonsterHeads.h"

Task<> UIRateUsPopup::OnOpen() {
  if (!m_userData->MonsterPool.empty())
    SetImageWithMonsterHead(friendsHead, m_userData->MonsterPool.front()->SelectedSkinData).Forget();
  return DoneTask();
}

void UIRateUsPopup::OnRateButtonClicked() {
  OpenStorePage();
  TriggerClose();
}
