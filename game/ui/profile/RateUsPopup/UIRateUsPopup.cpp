#include "game/ui/profile/RateUsPopup/UIRateUsPopup.h"

#include "engine/base/Log.h"
#include "game/data/MonsterHeads.h"

Task<> UIRateUsPopup::OnOpen() {
  if (!m_userData->MonsterPool.empty())
    SetImageWithMonsterHead(friendsHead, m_userData->MonsterPool.front()->SelectedSkinData).Forget();
  return DoneTask();
}

void UIRateUsPopup::OnRateButtonClicked() {
  LogInfo("The game's page in the store would open");
  TriggerClose();
}
