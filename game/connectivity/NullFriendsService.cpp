#include "game/connectivity/NullFriendsService.h"

#include "engine/input/Input.h"

Task<bool> NullFriendsService::AcceptChallengeInvitation(Invitation) {
  m_pendingIncomingBattleRequest.reset();
  return DoneTask(true);
}

Task<bool> NullFriendsService::DeclineChallengeInvitation(Invitation invitation) {
  m_pendingIncomingBattleRequest.reset();
  OnBattleProposalDeclinedEvent(invitation);
  return DoneTask(true);
}

Task<bool> NullFriendsService::CancelBattleRequest(Invitation) {
  m_pendingIncomingBattleRequest.reset();
  OnBattleProposalCancelledEvent();
  return DoneTask(true);
}

Task<std::optional<Invitation>> NullFriendsService::SendBattleRequest(std::string) {
  return DoneTask(std::optional(Invitation{.SenderPlayerName = "YO"}));
}

std::vector<Friend> NullFriendsService::GetFriends() const {
  return {{.PlayerId = "123", .DisplayName = "TestFriend", .PresenceState = PlayerPresenceState::Online}};
}

Task<> NullFriendsService::ListChanged() {
  OnFriendListChangedEvent();
  return DoneTask();
}

void NullFriendsService::Update() {
  if (!Keys(KeyCode('a')).pressed) return;
  m_pendingIncomingBattleRequest = Invitation{.SenderPlayerName = "TestFriend", .SenderPlayerId = "123"};
  OnBattleProposalReceivedEvent(*m_pendingIncomingBattleRequest);
}
