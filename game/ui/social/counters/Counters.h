#pragma once
#include <map>

#include "engine/ui/Label.h"
#include "game/contracts/IFriendsService.h"

/// Shows how many friend requests wait for an answer. It is hidden if there are none.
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

/// Shows the sum of what several sources report. Each source has its own channel. It is hidden if the sum is 0.
class UINotificationCounter : public Component {
 public:
  /// `newAmount` is the channel's whole count, not the difference.
  void OnNotificationAmountChanged(const std::string& channel, int newAmount);

 private:
  std::map<std::string, int> m_NotificationsPerChannel;
  Ref<Label> notiText;
  COMPONENT(UINotificationCounter, Component, FIELDS(notiText))
};
