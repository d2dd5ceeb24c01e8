#pragma once
#include "game/contracts/IGameUIFacade.h"
#include "game/ui/home/slots/UIContainerSlot.h"

/// A slot for a chest that the player has won in a battle.
class UIChestSlot : public UIContainerSlot {
 public:
  /// Null stands for an empty slot.
  void Initialize(std::shared_ptr<::ChestData> chest);
  const std::shared_ptr<::ChestData>& ChestData() const { return m_chestData; }
  /// Is sent when the slot begins to show an unlocked chest, also if it was unlocked from the start.
  Signal<> ChestUnlockedEvent;
  void SetRewardWindowClosedCallback(std::function<void(bool)> callback) { m_rewardWindowClosedCallback = std::move(callback); }
  void OnClick();

 protected:
  ContainerState CurrentState() const override { return m_chestData ? m_chestData->GetCurrentState() : ContainerState::Empty; }
  Asset<Sprite> Picture() const override;
  void ShowTexts(ContainerState state) override;
  void OnStateChanged(ContainerState state) override;
  void OnUpdate(float seconds) override;

 private:
  Ref<Object> m_unlockButtonPanel, m_lockedText;  // on a locked chest: the second if another one is being unlocked
  std::shared_ptr<::ChestData> m_chestData;
  std::function<void(bool)> m_rewardWindowClosedCallback;
  Ref<UserData> m_userData;
  Ref<IGameUIFacade> m_uiFacade;
  COMPONENT(UIChestSlot, UIContainerSlot,
            FIELDS(m_unlockButtonPanel, m_lockedText, ChestUnlockedEvent) INJECTED(m_userData, m_uiFacade) CALLS(OnClick))
};
