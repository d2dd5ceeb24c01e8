#include "game/ui/social/counters/UISocialScreenButton.h"

void UISocialScreenButton::OnCreate() {
  Shine(false);
  m_requestsCounter->SetActive(false);
  if (!m_friendsService) return;  // some menus have no friends, as in the gallery
  m_friendsService->OnFriendListChangedEvent.Connect(this, [this] { Refresh(); });
  m_friendsService->OnBattleProposalReceivedEvent.Connect(this, [this] { Shine(true); });
  m_friendsService->OnBattleProposalDeclinedEvent.Connect(this, [this] { Shine(false); });
  m_friendsService->OnBattleProposalCancelledEvent.Connect(this, [this] { Shine(false); });
  m_friendsService->OnInMenuNotifiedEvent.Connect(this, [this] {  // also after an invitation that led to no battle
    Shine(m_friendsService->PendingIncomingBattleRequest().has_value());
  });
  Shine(m_friendsService->PendingIncomingBattleRequest().has_value());
  Refresh();
}

void UISocialScreenButton::Refresh() {
  int requests = m_friendsService->PendingFriendRequestsCount();
  m_requestsCounter->SetActive(requests > 0);
  m_requestsCounterText->SetText(std::to_string(requests));
  int online = m_friendsService->ConnectedFriendsCount();
  m_onlinePlayersCounterText->SetText(online == 0 ? "" : std::to_string(online));
  m_onlinePlayersCounterText->object->SetActive(online > 0);
}
