#include <algorithm>

#include "engine/base/Random.h"
#include "localworld/social/LocalSocialServer.h"

using State = Invitation::InvitationStates;

SocialServer::ChallengeResponse LocalSocialServer::Challenge(Guest& guest, LocalPlayer& player, const std::string& friendId) {
  SocialServer::ChallengeResponse answer;
  LocalPlayer* person = m_backend.players.Find(friendId);
  // Only friends who are there and aren't busy can be invited. The one who invites mustn't be busy either.
  answer.success = person && SeenBy(player, *person).PresenceState == PlayerPresenceState::Online &&
                   guest.presence == PlayerPresenceState::Online;
  if (!answer.success) return answer;
  Invitation& invitation = answer.invitation;
  invitation.Id = std::to_string(int32_t(uint32_t(Random().Bits())));
  invitation.SenderPlayerName = player.displayName;
  invitation.SenderPlayerId = player.id;
  invitation.ReceiverPlayerId = friendId;
  m_invitations[invitation.Id] = invitation;
  SetPresence(guest, PlayerPresenceState::InGame);
  SetPresence(*GuestOf(friendId), PlayerPresenceState::InGame);
  Tell(friendId, SocialServer::InvitationUpdatedEvent{invitation, 1});
  ExpireInvitation(invitation.Id).Forget();
  return answer;
}

LocalSocialServer::Response LocalSocialServer::AnswerInvitation(Guest& guest, const std::string& invitationId, State answer) {
  Response response;
  auto asked = m_invitations.find(invitationId);
  if (asked == m_invitations.end()) return response;
  const Invitation& invitation = asked->second;
  const std::string& whoMay = answer == State::Cancelled ? invitation.SenderPlayerId : invitation.ReceiverPlayerId;
  response.success = whoMay == guest.playerId;
  if (response.success) CloseInvitation(invitationId, answer, guest.playerId);
  return response;
}

void LocalSocialServer::CloseInvitation(const std::string& invitationId, State state, const std::string& closedBy) {
  Invitation invitation = m_invitations.extract(invitationId).mapped();
  invitation.State = state;
  for (const std::string& id : {invitation.SenderPlayerId, invitation.ReceiverPlayerId}) {
    if (id != closedBy) Tell(id, SocialServer::InvitationUpdatedEvent{invitation, 0});
    Guest* guest = GuestOf(id);
    if (guest && state != State::Accepted) SetPresence(*guest, PlayerPresenceState::Online);
  }
}

Task<> LocalSocialServer::ExpireInvitation(std::string invitationId) {
  co_await RealSeconds(secondsToAnswer);
  if (m_invitations.contains(invitationId)) CloseInvitation(invitationId, State::Cancelled, {});
}

void LocalSocialServer::CloseInvitationsOf(const std::string& playerId) {
  std::map<std::string, Invitation> open = m_invitations;
  for (auto& [id, invitation] : open) {
    if (invitation.SenderPlayerId == playerId) CloseInvitation(id, State::Cancelled, playerId);
    if (invitation.ReceiverPlayerId == playerId) CloseInvitation(id, State::Declined, playerId);
  }
}
