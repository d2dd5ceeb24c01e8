#include "game/ui/home/slots/UIEggSlot.h"

#include <algorithm>

#include "game/base/DataUtils.h"
#include "game/data/BackendResults.h"
#include "game/data/GameIcons.h"
#include "game/ui/framework/layer/Tooltips.h"

std::shared_ptr<EggData> UIEggSlot::EggToShow() const {
  if (m_userData->Eggs.empty()) return nullptr;
  if (!m_userData->EggUnlocking) return m_userData->Eggs.front();
  auto hatching =
      std::ranges::find(m_userData->Eggs, m_userData->EggUnlocking->ItemUID, [](auto& egg) { return egg->ItemInstanceId; });
  return hatching == m_userData->Eggs.end() ? nullptr : *hatching;
}

void UIEggSlot::Initialize() {
  if (!m_userData->EggUnlocking) m_pushNotificationService->CancelEggNotification();  // it was opened on another device
  std::shared_ptr<::EggData> egg = EggToShow();
  if (egg == m_eggData) return;
  m_eggData = std::move(egg);
  Renew();
  m_pushNotificationService->CancelEggNotification();  // it was for the last egg, or for another player's
  if (CurrentState() == ContainerState::Unlocking)
    m_pushNotificationService->AddEggNotification(Clock().LocalNow() + m_eggData->GetTimeLeft());
}

Asset<Sprite> UIEggSlot::Picture() const { return GetSpriteForEgg(m_eggData->EggDef->Sprite); }

void UIEggSlot::ShowTexts(ContainerState state) {
  if (state == ContainerState::Locked)
    m_totalUnlockingTime->SetText(FormatRushTime(TimeSpan::Seconds(m_eggData->EggDef->unlockTimeInSeconds)));
  else if (state == ContainerState::Unlocking)
    ShowTimer(m_eggData->GetTimeLeft(), m_eggData->CalculateAcceleratePrice());
}

void UIEggSlot::OnStateChanged(ContainerState state) {
  if (state == ContainerState::Unlocked) EggUnlockedEvent();
}

void UIEggSlot::OnClick() {
  ContainerState state = CurrentState();
  if (state == ContainerState::Empty) return object->Get<ShowTooltip>()->Show();
  if (state == ContainerState::Locked || state == ContainerState::Unlocking)
    m_uiFacade->OpenEggActionsPopup(m_eggData);
  else if (state == ContainerState::Unlocked)
    m_uiFacade->OpenEggHatchWindow(m_eggData, m_openEggService->OpenUnlockedEgg(m_eggData), true);
}
