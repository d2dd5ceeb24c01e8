// Reads the social server's messages. Each answer goes to its request, and events change the player's data and are sent on.
#include "engine/base/Log.h"
#include "game/connectivity/social/SocialClient.h"

void SocialClient::Receive(const Bytes& bytes) {
  std::vector<Bytes> messages;
  std::string violation;
  m_protocol.MessageArrived = [&](Bytes message) { messages.push_back(std::move(message)); };
  try {
    m_protocol.DataReceived(bytes);
  } catch (const ProtocolViolation& found) {
    violation = found.what();
  }
  Ref<TcpClient> line = m_line;
  for (const Bytes& message : messages) {
    ReceiveMessage(message);
    if (!line || m_state == States::Disconnected) return;  // the last message has ended the connection
  }
  if (violation.empty()) return;
  LogError("The social server can't be understood any more: {}", violation);
  Disconnect(DisconnectReason::ProtocolViolation);
}

void SocialClient::ReceiveMessage(const Bytes& message) {
  if (message.empty()) return;  // an empty message only keeps the connection open
  SocialReader reader(message);
  auto type = reader.Read<SocialServer::NetMessageTypes>();
  if (type == SocialServer::NetMessageTypes::PlayerResponse) return ReceiveResponse(message);
  if (type != SocialServer::NetMessageTypes::ServerEvent) return;
  std::optional<SocialServer::ServerEvent> event = SocialServer::ReadServerEvent(reader);
  if (event) std::visit([this](auto& fields) { On(fields); }, *event);
}

void SocialClient::ReceiveResponse(const Bytes& message) try {
  SocialReader reader(message);
  reader.Read<SocialServer::NetMessageTypes>();
  if (reader.Read<Request>() == Request::Ping) return;  // it is enough that the answer to a ping has arrived
  auto waiting = m_pending.extract(reader.Read<uint32_t>());
  if (waiting) waiting.mapped().receive(&message);
} catch (const WireFailure& failure) {
  LogError("An answer of the social server can't be read: {}", failure.what());
}

void SocialClient::On(const SocialServer::FriendshipRequestReceivedEvent& event) {
  m_player->OnFriendshipRequestReceived(event.Friend);
  FriendshipRequestReceivedEvent(event.Friend);
}

void SocialClient::On(const SocialServer::FriendshipRequestAcceptedEvent& event) {
  m_player->OnFriendshipRequestAccepted(event.Friend);
  ReceiveCounts(event);
  FriendshipRequestAcceptedEvent(event.Friend);
}

void SocialClient::On(const SocialServer::FriendRemovedEvent& event) {
  m_player->RemoveFriend(event.Friend.PlayerId);
  ReceiveCounts(event);
  FriendRemovedEvent(event.Friend);
}

void SocialClient::On(const SocialServer::PresenceStateChangedEvent& event) {
  m_player->OnFriendPresenceStateChanged(event.PlayerId, event.PresenceState);
  ReceiveCounts(event);
  FriendPresenceStateChangedEvent(event.PlayerId, event.DisplayName, event.PresenceState);
}

void SocialClient::On(const SocialServer::InvitationUpdatedEvent& event) {
  using enum Invitation::InvitationStates;
  const Invitation& invitation = event.invitation;
  switch (invitation.State) {
    case Pending: m_player->AddInvitation(invitation.Id); return ChallengeRequestReceivedEvent(invitation);
    case Accepted:
      if (m_player->OnInvitationAccepted(invitation.Id)) ChallengeRequestAcceptedEvent(invitation);
      return;
    case Declined:
      if (m_player->OnInvitationRefused(invitation.Id)) ChallengeRequestDeclinedEvent(invitation);
      return;
    case Cancelled:
      if (m_player->OnInvitationRefused(invitation.Id)) ChallengeRequestCancelledEvent(invitation);
      return;
    case Accepting: return;
  }
}

void SocialClient::On(const SocialServer::DisconnectionEvent& event) {
  if (m_state == States::Connected) Disconnect(event.reason);
}
