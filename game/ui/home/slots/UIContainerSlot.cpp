#include "game/ui/home/slots/UIContainerSlot.h"

#include "engine/base/Time.h"
#include "engine/ui/Canvas.h"
#include "game/base/AudioManager.h"
#include "game/base/DataUtils.h"

void UIContainerSlot::OnCreate() {
  for (const Ref<Object>& panel : {m_emptyStatePanel, m_lockedStatePanel, m_unlockingStatePanel, m_unlockedStatePanel})
    panel->SetActive(false);
}

Object* UIContainerSlot::PanelOf(ContainerState state) const {
  switch (state) {
    case ContainerState::Empty: return m_emptyStatePanel.Get();
    case ContainerState::Locked: return m_lockedStatePanel.Get();
    case ContainerState::Unlocking: return m_unlockingStatePanel.Get();
    case ContainerState::Unlocked: return m_unlockedStatePanel.Get();
    default: return nullptr;
  }
}

void UIContainerSlot::OnUpdate(float) {
  ContainerState state = CurrentState();
  bool isChanged = state != m_state;
  if (isChanged) Enter(state);
  if (isChanged || m_isNew) {
    Object* panel = PanelOf(state);
    Object* picture = panel && state != ContainerState::Empty ? panel->Find("Sprite") : nullptr;
    if (picture) picture->Get<Image>()->SetSprite(Picture());
  }
  if (isChanged || m_isNew || Time().game >= m_nextTexts) {
    m_nextTexts = Time().game + 1;
    ShowTexts(state);
  }
  m_isNew = false;
  if (isChanged) OnStateChanged(state);
}

void UIContainerSlot::Enter(ContainerState state) {
  if (Object* panel = PanelOf(m_state)) panel->SetActive(false);
  bool isDone = m_state == ContainerState::Unlocking && state == ContainerState::Unlocked;
  bool isSeen = object->Above<Canvas>()->enabled();  // otherwise the chest is already being opened
  if (isDone && isSeen) AudioManager::Instance().PlayOneShot("KOChestReady");
  m_state = state;
  if (Object* panel = PanelOf(state)) panel->SetActive(true);
  m_buttonComponent->SetEnabled(state != ContainerState::None &&
                                state != ContainerState::Disabled);  // a tap on an empty slot explains it
}

void UIContainerSlot::ShowTimer(TimeSpan left, int price) {
  m_unlockingTimeLeft->SetText(FormatRushTime(left + TimeSpan::Seconds(1)));
  m_accelerationPrice->Below<Label>()->SetText(std::to_string(price));
}
