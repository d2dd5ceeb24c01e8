#include "game/ui/home/ContainerPopup/UIContainerActions.h"

#include "engine/ui/controls/Button.h"
#include "game/base/DataKeys.h"
#include "game/base/DataUtils.h"
#include "game/data/LocalizationManager.h"

void UIContainerActions::Begin(const std::string& name, Asset<Sprite> picture) {
  m_containerNameText->SetText(GetLocalizedValue(name));
  m_sprite->SetSprite(std::move(picture));
  SetBusy(false);
}

void UIContainerActions::Show(ContainerState state, bool isOtherUnlocking, TimeSpan left, int price) {
  if (m_isBusy) return;  // the pressed button stays until the answer has come
  bool isLocked = state == ContainerState::Locked;
  m_unlockPanel->SetActive(isLocked && !isOtherUnlocking);
  m_cantUnlockYetPanel->SetActive(isLocked && isOtherUnlocking);
  m_acceleratePanel->SetActive(state == ContainerState::Unlocking);
  m_openNowPanel->SetActive(state == ContainerState::Unlocked);
  if (isLocked) m_timerInButtonToUnlock->SetText(FormatRushTime(left));
  if (state != ContainerState::Unlocking) return;
  m_timerToUnlock->SetText(FormatRushTime(left));
  if (std::exchange(m_price, price) != price) m_accelerationPrice->Show(PlayfabKeys::CURRENCY_NAME_GEMS, price);
}

void UIContainerActions::Choose(Signal<>& choice) {
  if (m_isBusy) return;
  SetBusy(true);
  choice();
}

void UIContainerActions::SetBusy(bool busy) {
  m_isBusy = busy;
  m_loadingEffect->SetActive(busy);
  m_closePanelbutton->SetActive(!busy);
}
