#include "game/connectivity/social/SocialServerFriendsService.h"

#include "engine/base/Attempt.h"
#include "game/connectivity/social/SocialClientManager.h"
#include "game/records/tables/RuleDefs.h"

void SocialServerFriendsService::Initialize() {
  ISocialClientService& social = *m_socialClientService;
  social.OnConnectedToServer.Connect(this, [this] {
    OnConnectedToServer();
    OnFriendListChangedEvent();
  });
  social.DisconnectedFromServerEvent.Connect(this, [this](DisconnectReason reason) {
    m_pendingIncomingBattleRequest.reset();  // the server cancels invitations when the connection ends
    OnDisconnectedFromServer(ToNetErrorCode(reason));
  });
  social.FriendPresenceStateChangedEvent.Connect(this, [this](std::string playerId, std::string, PlayerPresenceState state) {
    OnFriendStateChangedEvent(playerId, state);
    OnFriendListChangedEvent();
  });
  for (Signal<Friend>* changed :
       {&social.FriendshipRequestReceivedEvent, &social.FriendshipRequestAcceptedEvent, &social.FriendRemovedEvent})
    changed->Connect(this, [this] { OnFriendListChangedEvent(); });
  social.ChallengeRequestReceivedEvent.Connect(this, [this](Invitation invitation) {
    m_pendingIncomingBattleRequest = invitation;
    OnBattleProposalReceivedEvent(invitation);
  });
  social.ChallengeRequestAcceptedEvent.Connect(this, [this](Invitation invitation) { OnChallengeAccepted(invitation); });
  for (Signal<Invitation>* ended : {&social.ChallengeRequestDeclinedEvent, &social.ChallengeRequestCancelledEvent})
    ended->Connect(this, [this](Invitation invitation) {
      DropPending(invitation);
      OnBattleProposalDeclinedEvent(invitation);
    });
}

// If the server can't be told where the player is, that does no harm, as the next login tells it.
static constexpr const char* untold = "The social server isn't told where the player is";

Task<> SocialServerFriendsService::TellInMenu() {
  m_isBusy = false;
  bool isTold = co_await Attempt(m_socialClientService->NotifyInMenuAsync(), untold);
  if (isTold) OnInMenuNotifiedEvent();
}

void SocialServerFriendsService::NotifyInBattle(std::string playerToBattle) {
  m_isBusy = true;
  Attempt(m_socialClientService->NotifyInBattleAsync(std::move(playerToBattle)), untold).Forget();
}

Task<> SocialServerFriendsService::ChangeList(Task<> request) {
  co_await request;
  OnFriendListChangedEvent();
}
Task<> SocialServerFriendsService::RequestFriends() { return ChangeList(m_socialClientService->GetFriendListAsync()); }
Task<> SocialServerFriendsService::AcceptFriendshipRequest(std::string playerId) {
  return ChangeList(m_socialClientService->AcceptFriendRequestAsync(std::move(playerId)));
}
Task<> SocialServerFriendsService::RemoveFriend(std::string playerId) {
  return ChangeList(m_socialClientService->SendUnfriendRequestAsync(std::move(playerId)));
}

Task<> SocialServerFriendsService::RequestAddfriend(std::string playerId, std::string displayName) {
  Task<AddFriendErrorCode> asked = m_socialClientService->SendFriendshipRequestAsync(std::move(playerId), std::move(displayName));
  AddFriendErrorCode code = co_await asked;
  switch (code) {
    case AddFriendErrorCode::PlayerMaxFriends: throw SenderHasMaxFriendsException();
    case AddFriendErrorCode::FriendMaxFriends: throw ReceiverHasMaxFriendsException();
    case AddFriendErrorCode::Unknown: throw std::runtime_error("Unknown");
    case AddFriendErrorCode::Ok: OnFriendListChangedEvent();
  }
}

bool SocialServerFriendsService::CanSendBattleRequest() const {
  return !m_lastBattleRequest || Time().real - *m_lastBattleRequest > BATTLE_REQUEST_COOLDOWN_SECONDS;
}

Task<std::optional<Invitation>> SocialServerFriendsService::SendBattleRequest(std::string playerId) {
  m_lastBattleRequest = Time().real;
  return m_socialClientService->SendChallengeRequestAsync(std::move(playerId));
}

Task<bool> SocialServerFriendsService::CancelBattleRequest(Invitation invitation) {
  bool agreed = co_await m_socialClientService->CancelChallengeAsync(invitation.Id);
  OnBattleProposalCancelledEvent();
  co_return agreed;
}

Task<bool> SocialServerFriendsService::AcceptChallengeInvitation(Invitation invitation) {
  bool agreed = co_await m_socialClientService->AcceptChallengeAsync(invitation.Id);
  if (agreed && !m_isBusy) {  // the answer may come when the player looks for another battle already
    OnAcceptBattleProposalEvent();
    StartFriendlyMatch(invitation.SenderPlayerId);
  }
  DropPending(invitation);
  co_return agreed;
}

Task<bool> SocialServerFriendsService::DeclineChallengeInvitation(Invitation invitation) {
  bool agreed = co_await m_socialClientService->DeclineChallengeAsync(invitation.Id);
  DropPending(invitation);
  OnBattleProposalDeclinedEvent(invitation);
  co_return agreed;
}

void SocialServerFriendsService::OnChallengeAccepted(const Invitation& invitation) {
  if (invitation.SenderPlayerId != m_userData->PlayerId || m_isBusy) return;
  OnFriendAcceptedBattleProposalEvent();
  StartFriendlyMatch(invitation.SenderPlayerId);
}

void SocialServerFriendsService::DropPending(const Invitation& invitation) {
  if (m_pendingIncomingBattleRequest && m_pendingIncomingBattleRequest->Id == invitation.Id)
    m_pendingIncomingBattleRequest.reset();
}

void SocialServerFriendsService::StartFriendlyMatch(const std::string& inviterId) {
  m_isBusy = true;
  m_matchmakingService->StartMatchmaking(m_userData->SessionToken, int(GameMode::OneVSOne), inviterId, 0, m_userData->ignoreBots);
}
