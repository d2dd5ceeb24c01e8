#include "game/ui/profile/PlayerSkinPopup/UIPlayerSkinPopup.h"

#include "engine/render/text/Markup.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"

Task<> UIPlayerSkinPopup::OnOpen() {
  m_titleLabel->SetText(GetLocalizedValueFormat("HowDoYouLookLike", AsMarkup(m_userData->DisplayName())));
  m_loadingEffect->SetActive(false);
  Show(std::max(0, m_userData->trainerSkinID));
  return DoneTask();
}

void UIPlayerSkinPopup::Show(int avatar) {
  m_chosen = (avatar + GetTrainersCount()) % GetTrainersCount();
  m_trainerImage->SetSprite(GetSpriteForTrainer(m_chosen));
}

Task<> UIPlayerSkinPopup::RequestChangeAvatar() {
  m_okButton->SetActive(false);
  m_loadingEffect->SetActive(true);
  bool isTaken = co_await m_names->ChangeAvatar(m_chosen);
  m_okButton->SetActive(true);
  m_loadingEffect->SetActive(false);
  if (!isTaken) co_return;
  OnPlayerSkinChangedEvent();
  TriggerClose();
}
