#include "game/ui/home/slots/UIChestSlot.h"

#include "game/data/GameIcons.h"
#include "game/ui/framework/layer/Tooltips.h"

void UIChestSlot::Initialize(std::shared_ptr<::ChestData> chest) {
  if (chest == m_chestData) return;
  m_chestData = std::move(chest);
  Renew();
}

Asset<Sprite> UIChestSlot::Picture() const { return GetSpriteForChest(m_chestData->ChestDef->sprite); }

void UIChestSlot::OnUpdate(float seconds) {
  UIContainerSlot::OnUpdate(seconds);
  bool isOtherUnlocking = !m_userData->ChestUnlocking.empty();
  m_unlockButtonPanel->SetActive(!isOtherUnlocking);
  m_lockedText->SetActive(isOtherUnlocking);
}

void UIChestSlot::ShowTexts(ContainerState state) {
  if (state == ContainerState::Unlocking)
    ShowTimer(m_chestData->GetTimeLeftToGetAnotherChest(), m_chestData->CalculateAcceleratePrice());
}

void UIChestSlot::OnStateChanged(ContainerState state) {
  if (state != ContainerState::Unlocked) return;
  if (m_userData->ChestUnlocking == m_chestData->ItemInstanceId) m_userData->ChestUnlocking.clear();  // another may begin
  ChestUnlockedEvent();
}

void UIChestSlot::OnClick() {
  ContainerState state = CurrentState();
  if (state == ContainerState::Empty) return object->Get<ShowTooltip>()->Show();
  if (state == ContainerState::Locked || state == ContainerState::Unlocking)
    m_uiFacade->OpenChestActionsPopup(m_chestData, object);
  else if (state == ContainerState::Unlocked)
    m_uiFacade->OpenChestRewardWindow(m_chestData, {}, object, m_rewardWindowClosedCallback, true);
}
