#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/data/UserData.h"

/// What the places of chests and of eggs have in common: one panel for each state. The state follows from the container's own
/// times, which are asked every frame; texts follow once a second.
class UIContainerSlot : public Component {
 protected:
  void OnCreate() override;
  void OnUpdate(float) override;

  virtual ContainerState CurrentState() const = 0;
  virtual Asset<Sprite> Picture() const = 0;
  /// Also when another container takes the place in the same state.
  virtual void ShowTexts(ContainerState) {}
  /// Not told for another container in the same state.
  virtual void OnStateChanged(ContainerState) {}
  /// Another container is here from now on.
  void Renew() { m_isNew = true; }
  void ShowTimer(TimeSpan left, int price);

 private:
  Object* PanelOf(ContainerState state) const;
  void Enter(ContainerState state);

  Ref<Object> m_emptyStatePanel, m_lockedStatePanel, m_unlockingStatePanel,
      m_unlockedStatePanel;  // the last three: with a "Sprite"
  Ref<Button> m_buttonComponent;
  Ref<Label> m_unlockingTimeLeft;
  Ref<Object> m_accelerationPrice;  // holds the text
  ContainerState m_state = ContainerState::None;
  bool m_isNew = true;
  double m_nextTexts = 0;
  COMPONENT(UIContainerSlot, Component,
            FIELDS(m_emptyStatePanel, m_lockedStatePanel, m_unlockingStatePanel, m_unlockedStatePanel, m_buttonComponent,
                   m_unlockingTimeLeft, m_accelerationPrice))
};
