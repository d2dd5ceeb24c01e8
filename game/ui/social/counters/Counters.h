#pragma once
#include <map>

#include "engine/ui/Label.h"
#include "game/contracts/IFriendsService.h"

/// How many friendship requests wait. Hidden while there are none.
class UIFloatingCounter : public Component {
 protected:
  void OnCreate() override;
  void OnEnable() override { Refresh(); }

 private:
  void Refresh();
  Ref<Label> m_counterText;
  Ref<IFriendsService> m_friendsService;
  COMPONENT(UIFloatingCounter, Component, FIELDS(m_counterText) INJECTED(m_friendsService))
};

/// Adds up what several sources report, each on a channel of its own. Hidden while that is nothing.
class UINotificationCounter : public Component {
 public:
  /// The channel's present count, never a difference.
  void OnNotificationAmountChanged(const std::string& channel, int newAmount);

 private:
  std::map<std::string, int> m_NotificationsPerChannel;
  Ref<Label> notiText;
  COMPONENT(UINotificationCounter, Component, FIELDS(notiText))
};
