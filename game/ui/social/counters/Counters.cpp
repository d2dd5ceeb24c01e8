#include "game/ui/social/counters/Counters.h"

#include "engine/objects/Object.h"

void UIFloatingCounter::OnCreate() {
  m_friendsService->OnFriendListChangedEvent.Connect(this, [this] { Refresh(); });
}

void UIFloatingCounter::Refresh() {
  int requests = m_friendsService->PendingFriendRequestsCount();
  m_counterText->SetText(std::to_string(requests));
  object->SetActive(requests != 0);
}

void UINotificationCounter::OnNotificationAmountChanged(const std::string& channel, int newAmount) {
  m_NotificationsPerChannel[channel] = newAmount;
  int total = 0;
  for (auto& [name, amount] : m_NotificationsPerChannel) total += amount;
  notiText->SetText(std::to_string(total));
  object->SetActive(total > 0);
}
