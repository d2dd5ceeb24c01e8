#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/data/UserData.h"

/// What the slots of chests and eggs have in common: a panel for each state. The state is checked in each frame, and the texts
/// are updated once a second.
class UIContainerSlot : public Component {
 protected:
  void OnCreate() override;
  void OnUpdate(float) override;

  virtual ContainerState CurrentState() const = 0;
  virtual Asset<Sprite> Picture() const = 0;
  /// Is also called when the slot gets another chest or egg in the same state.
  virtual void ShowTexts(ContainerState) {}
  /// Isn't called when the slot gets another chest or egg in the same state.
  virtual void OnStateChanged(ContainerState) {}
  /// Call this when the slot has got another chest or egg.
  void Renew() { m_isNew = true; }
  void ShowTimer(TimeSpan left, int price);

 private:
  Object* PanelOf(ContainerState state) const;
  void Enter(ContainerState state);

  Ref<Object> m_emptyStatePanel, m_lockedStatePanel, m_unlockingStatePanel,
      m_unlockedStatePanel;  // all but the empty one have a "Sprite"
  Ref<Button> m_buttonComponent;
  Ref<Label> m_unlockingTimeLeft;
  Ref<Object> m_accelerationPrice;  // contains the text
  ContainerState m_state = ContainerState::None;
  bool m_isNew = true;
  double m_nextTexts = 0;
  COMPONENT(UIContainerSlot, Component,
            FIELDS(m_emptyStatePanel, m_lockedStatePanel, m_unlockingStatePanel, m_unlockedStatePanel, m_buttonComponent,
                   m_unlockingTimeLeft, m_accelerationPrice))
};
