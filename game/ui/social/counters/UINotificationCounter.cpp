#include "game/ui/social/counters/UINotificationCounter.h"

#include "engine/objects/Object.h"

void UINotificationCounter::OnNotificationAmountChanged(const std::string& channel, int newAmount) {
  m_NotificationsPerChannel[channel] = newAmount;
  int total = 0;
  for (auto& [name, amount] : m_NotificationsPerChannel) total += amount;
  notiText->SetText(std::to_string(total));
  object->SetActive(total > 0);
}
