#include "game/ui/menu/EggActionsPopup/UIEggActionsPopup.h"

#include "game/base/DataUtils.h"
#include "game/data/BackendResults.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"

Task<> UIEggActionsPopup::OnOpen() {
  m_isBusy = false;
  m_eggData = m_eggActionPopupModel->EggData;
  m_containerNameText->SetText(GetLocalizedValue(m_eggData->Name));
  m_sprite->SetSprite(GetSpriteForEgg(m_eggData->EggDef->Sprite));
  SetState(m_eggData->GetCurrentState());
  ShowQueue();
  return DoneTask();
}

void UIEggActionsPopup::SetState(ContainerState state) {
  m_currentState = state;
  bool isLocked = state == ContainerState::Locked, isOtherHatching = m_userData->EggUnlocking.has_value();
  m_unlockPanel->SetActive(isLocked && !isOtherHatching);
  m_cantUnlockYetPanel->SetActive(isLocked && isOtherHatching);
  m_acceleratePanel->SetActive(state == ContainerState::Unlocking);
  m_openNowPanel->SetActive(state == ContainerState::Unlocked);
  if (isLocked)
    m_timerInButtonToUnlock->SetText(FormatRushTime(TimeSpan::Seconds(m_eggData->EggDef->unlockTimeInSeconds)));
  else if (state == ContainerState::Unlocking)
    ShowTimer();
  else if (state == ContainerState::None || state == ContainerState::Empty)
    TriggerClose();
}

void UIEggActionsPopup::ShowTimer() {
  int price = m_eggData->CalculateAcceleratePrice();
  m_timerToUnlock->SetText(FormatRushTime(m_eggData->GetTimeLeft()));
  m_accelerationPrice->SetText(FormatText("{0}<sprite=\"ui_icons\" index=0>", price));
  m_acceleratePanel->Below<Button>()->SetInteractable(!m_isBusy && m_userData->Gems() >= price);
}

void UIEggActionsPopup::OnUpdate(float) {
  if (m_currentState != ContainerState::Unlocking) return;
  if (m_eggData->GetTimeLeft().ticks <= 0)
    SetState(ContainerState::Unlocked);
  else
    ShowTimer();
}

void UIEggActionsPopup::ShowQueue() {
  std::vector<std::shared_ptr<EggData>> waiting;
  for (auto& egg : m_userData->Eggs) {
    bool isHatching = m_userData->EggUnlocking && m_userData->EggUnlocking->ItemUID == egg->ItemInstanceId;
    if (egg != m_eggData && !isHatching) waiting.push_back(egg);
  }
  for (size_t i = 0; Object* place = m_queueRootPanel->Child(i); i++) {
    bool isTaken = i < waiting.size();
    place->Find("Egg")->SetActive(isTaken);
    place->Find("Empty")->SetActive(!isTaken);
    if (isTaken) place->Find("Egg")->Get<Image>()->SetSprite(GetSpriteForEgg(waiting[i]->EggDef->Sprite));
  }
}

Task<> UIEggActionsPopup::Unlock() {
  if (std::exchange(m_isBusy, true)) co_return;
  if (!m_userData->EggUnlocking) {
    Task<std::shared_ptr<const OpenEggResult>> starting = m_openEggService->StartUnlockingEgg(m_eggData);
    co_await starting;
  }
  TriggerClose();
}

void UIEggActionsPopup::AccelerateContainer() {
  if (m_userData->Gems() < m_eggData->CalculateAcceleratePrice() || std::exchange(m_isBusy, true)) return;
  m_uiFacade->OpenEggHatchWindow(m_openEggService->AccelerateLockedEgg(m_eggData), true);
  TriggerClose();
}

void UIEggActionsPopup::OpenContainer() {
  if (std::exchange(m_isBusy, true)) return;
  m_uiFacade->OpenEggHatchWindow(m_openEggService->OpenUnlockedEgg(m_eggData), true);
  TriggerClose();
}
