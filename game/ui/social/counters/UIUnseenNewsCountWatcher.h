#pragma once
#include "game/data/UserData.h"
#include "game/ui/social/counters/UINotificationCounter.h"

/// Reports how many news items the player hasn't opened yet.
class UIUnseenNewsCountWatcher : public Component {
 protected:
  void OnCreate() override;

 private:
  void OnDataChanged();
  Ref<UINotificationCounter> m_UINotificationCounter;
  Ref<UserData> m_userData;
  COMPONENT(UIUnseenNewsCountWatcher, Component, FIELDS(m_UINotificationCounter) INJECTED(m_userData))
};
