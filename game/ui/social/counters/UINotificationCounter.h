#pragma once
#include <map>

#include "engine/ui/Label.h"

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
