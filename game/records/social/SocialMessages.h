#pragma once
// The messages between the client and the social server. Members are named as there, and are sent in the order of their FIELDS.
#include <optional>
#include <variant>

#include "game/records/social/Invitation.h"
#include "game/records/social/SocialCodes.h"
#include "game/records/social/SocialWire.h"

namespace SocialServer {

enum class PlayerRequestTypes : uint8_t {
  Challenge = 1,
  AcceptChallenge = 2,
  DeclineChallenge = 3,
  CancelChallenge = 4,
  InviteToParty = 5,  // no client sends this
  GetFriendList = 6,
  AddFriend = 7,
  RemoveFriend = 8,
  AcceptFriend = 9,
  EnterInBattle = 10,
  EnterInMenu = 11,
  RefreshPlayerData = 12,
  Ping = 13,
  GetShop = 14,
  Purchase = 15,
  ChangeDisplayName = 16,
  ChangeAvatar = 17,
  RequestUtcTime = 18,
  ChangeSkin = 19,
  Authenticate = 222
};
ENUM(PlayerRequestTypes, Challenge, AcceptChallenge, DeclineChallenge, CancelChallenge, InviteToParty, GetFriendList, AddFriend,
     RemoveFriend, AcceptFriend, EnterInBattle, EnterInMenu, RefreshPlayerData, Ping, GetShop, Purchase, ChangeDisplayName,
     ChangeAvatar, RequestUtcTime, ChangeSkin, Authenticate)

/// The form of every request.
struct PlayerRequestBase {
  uint32_t id = 0;
  PlayerRequestTypes type = PlayerRequestTypes::Ping;
  std::string CustomData;  // the request's only argument
  DESCRIBE(PlayerRequestBase, Nothing, FIELDS(id, type, CustomData))
};

enum class Platform { Unknown = 0, Android = 1, IOS = 2, Windows = 3 };

/// The argument of Authenticate, as JSON. The token is a secret, and must not appear in any log.
struct AuthenticationPayload {
  SocialServer::Platform Platform = SocialServer::Platform::Unknown;
  std::string Token;
  DESCRIBE(AuthenticationPayload, Nothing, FIELDS(Platform, Token))
};

/// The first byte of everything that the server sends.
enum class NetMessageTypes : uint8_t { PlayerResponse = 0, InvitationReceived = 1, ServerEvent = 2 };

/// An answer has the type and id of its request. For some types there are further members.
struct PlayerResponseBase {
  PlayerRequestTypes type = PlayerRequestTypes::Ping;
  uint32_t id = 0;
  bool success = false;
  std::string CustomData;
  Bytes BinData;
  DESCRIBE(PlayerResponseBase, Nothing, FIELDS(type, id, success, CustomData, BinData))
};

struct AuthenticateResponse : PlayerResponseBase {
  std::string ServerTime;
  int16_t ConnectedFriendsCount = 0;
  int16_t PendingFriendRequestsCount = 0;
  DESCRIBE(AuthenticateResponse, PlayerResponseBase, FIELDS(ServerTime, ConnectedFriendsCount, PendingFriendRequestsCount))
};
struct ChallengeResponse : PlayerResponseBase {
  Invitation invitation;
  DESCRIBE(ChallengeResponse, PlayerResponseBase, FIELDS(invitation))
};
struct AddFriendResponse : PlayerResponseBase {
  AddFriendErrorCode ErrorCode = AddFriendErrorCode::Ok;
  DESCRIBE(AddFriendResponse, PlayerResponseBase, FIELDS(ErrorCode))
};
struct AcceptFriendResponse : PlayerResponseBase {
  ::Friend Friend;
  DESCRIBE(AcceptFriendResponse, PlayerResponseBase, FIELDS(Friend))
};
struct ChangeNameResponse : PlayerResponseBase {
  DisplayNameErrorCodes ErrorCode = DisplayNameErrorCodes::Ok;
  DESCRIBE(ChangeNameResponse, PlayerResponseBase, FIELDS(ErrorCode))
};
struct ShopResponse : PlayerResponseBase {
  std::string Shop;  // as JSON
  DESCRIBE(ShopResponse, PlayerResponseBase, FIELDS(Shop))
};
struct PurchaseShopItemResponse : PlayerResponseBase {
  std::string purchaseResultData;  // as JSON
  DESCRIBE(PurchaseShopItemResponse, PlayerResponseBase, FIELDS(purchaseResultData))
};

// Events that the server sends without a request. Their counts are the friends who are online and the friend requests that wait
// for an answer, both after the change.
struct FriendshipRequestReceivedEvent {
  ::Friend Friend;
  DESCRIBE(FriendshipRequestReceivedEvent, Nothing, FIELDS(Friend))
};
struct FriendshipRequestAcceptedEvent {
  ::Friend Friend;
  int16_t ConnectedFriendsCount = 0;
  int16_t PendingFriendRequestsCount = 0;
  DESCRIBE(FriendshipRequestAcceptedEvent, Nothing, FIELDS(Friend, ConnectedFriendsCount, PendingFriendRequestsCount))
};
struct PresenceStateChangedEvent {
  std::string PlayerId;
  PlayerPresenceState PresenceState = PlayerPresenceState::Offline;
  std::string DisplayName;
  int16_t ConnectedFriendsCount = 0;
  int16_t PendingFriendRequestsCount = 0;
  DESCRIBE(PresenceStateChangedEvent, Nothing,
           FIELDS(PlayerId, PresenceState, DisplayName, ConnectedFriendsCount, PendingFriendRequestsCount))
};
struct InvitationUpdatedEvent {
  Invitation invitation;
  int16_t TotalPending = 0;
  DESCRIBE(InvitationUpdatedEvent, Nothing, FIELDS(invitation, TotalPending))
};
struct DisconnectionEvent {
  DisconnectReason reason = DisconnectReason::Unknown;
  DESCRIBE(DisconnectionEvent, Nothing, FIELDS(reason))
};
struct FriendRemovedEvent {
  ::Friend Friend;
  int16_t ConnectedFriendsCount = 0;
  int16_t PendingFriendRequestsCount = 0;
  DESCRIBE(FriendRemovedEvent, Nothing, FIELDS(Friend, ConnectedFriendsCount, PendingFriendRequestsCount))
};
/// The server sends an event's index in this list.
using ServerEvent = std::variant<FriendshipRequestReceivedEvent, FriendshipRequestAcceptedEvent, PresenceStateChangedEvent,
                                 InvitationUpdatedEvent, DisconnectionEvent, FriendRemovedEvent>;

/// Reads the answer to a request of this type. Throws WireFailure if the message isn't one.
template <std::derived_from<PlayerResponseBase> R> R ReadResponse(std::span<const uint8_t> message, PlayerRequestTypes type) {
  SocialReader reader(message);
  reader.Read<NetMessageTypes>();
  R response = reader.Read<R>();
  if (response.type != type) throw WireFailure("the answer belongs to another request");
  return response;
}

/// Reads an event after the first byte. Empty if the event is unknown or incomplete.
std::optional<ServerEvent> ReadServerEvent(SocialReader& reader);

// Each gives a complete message, for PacketProtocol::WrapMessage().
Bytes MessageOf(const PlayerRequestBase& request);
Bytes MessageOf(const ServerEvent& event);
template <std::derived_from<PlayerResponseBase> R> Bytes MessageOf(const R& response) {
  SocialWriter writer;
  writer.Write(NetMessageTypes::PlayerResponse);
  writer.Write(response);
  return writer.Take();
}

}  // namespace SocialServer
