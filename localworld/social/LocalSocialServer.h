#pragma once
#include "game/records/shop/Shop.h"
#include "game/records/social/PacketProtocol.h"
#include "game/records/social/SocialMessages.h"
#include "localworld/TcpServer.h"
#include "localworld/backend/LocalBackend.h"

/// Replaces the social server. It knows who is online, who is whose friend, and who invites whom to a battle. It also changes
/// names and looks, tells the time, and runs the monster mall. The players are the backend's.
class LocalSocialServer : public Owner {
 public:
  static constexpr size_t maxFriends = 40;  // for each player, with all requests

  LocalSocialServer(LocalBackend& backend, uint16_t port);
  uint16_t port() const { return m_lines.port(); }
  TcpServer& lines() { return m_lines; }

  double secondsToAnswer = 30;                                 // after this time an invitation ends by itself
  std::optional<SocialServer::PlayerRequestTypes> unanswered;  // for tests: such requests are carried out, but not answered

 private:
  using Request = SocialServer::PlayerRequestBase;
  using Response = SocialServer::PlayerResponseBase;
  /// A connection. It has no player until the login.
  struct Guest {
    uint64_t line = 0;
    PacketProtocol protocol = PacketProtocol();
    std::string playerId = {};
    PlayerPresenceState presence = PlayerPresenceState::Offline;
    Shop shop = {};  // as this client shows it
  };

  Task<> AwaitLogin(uint64_t line);
  void Receive(uint64_t line, const Bytes& bytes);
  void Receive(Guest& guest, const Bytes& message);
  void Carry(Guest& guest, LocalPlayer& player, const Request& request);
  template <class R> void Answer(const Guest& guest, const Request& request, R response) {
    if (request.type == unanswered) return;
    response.type = request.type;
    response.id = request.id;
    m_lines.Send(guest.line, PacketProtocol::WrapMessage(SocialServer::MessageOf(response)));
  }
  /// Does nothing if the player isn't online.
  void Tell(const std::string& playerId, const SocialServer::ServerEvent& event);
  Guest* GuestOf(const std::string& playerId);

  void LogIn(Guest& guest, const Request& request);
  void Leave(uint64_t line);
  void SetPresence(Guest& guest, PlayerPresenceState presence);
  PlayerPresenceState PresenceOf(const std::string& playerId);
  Response ChangeAvatar(LocalPlayer& player, const std::string& avatarId);
  Response ChangeSkin(LocalPlayer& player, const std::string& skin);
  SocialServer::ChangeNameResponse ChangeName(LocalPlayer& player, const std::string& name);

  // These are in LocalFriends.cpp.
  Response FriendList(const LocalPlayer& player);
  SocialServer::AddFriendResponse AddFriend(LocalPlayer& player, const std::string& friendId);
  SocialServer::AcceptFriendResponse AcceptFriend(LocalPlayer& player, const std::string& friendId);
  /// If the player has asked a bot to be a friend, it accepts after a moment.
  Task<> LetBotsAccept(std::string playerId);
  Response RemoveFriend(LocalPlayer& player, const std::string& friendId);
  /// What the viewer may know of a person. Only friends can see whether somebody is online.
  Friend SeenBy(const LocalPlayer& viewer, const LocalPlayer& person);
  /// Adds the two counts of the player who gets the event.
  template <class E> E WithCounts(E event, const LocalPlayer& player);

  // These are in LocalInvitations.cpp.
  SocialServer::ChallengeResponse Challenge(Guest& guest, LocalPlayer& player, const std::string& friendId);
  Response AnswerInvitation(Guest& guest, const std::string& invitationId, Invitation::InvitationStates answer);
  /// Tells the other player. Both are free again, unless they go into a battle.
  void CloseInvitation(const std::string& invitationId, Invitation::InvitationStates state, const std::string& closedBy);
  Task<> ExpireInvitation(std::string invitationId);
  void CloseInvitationsOf(const std::string& playerId);

  SocialServer::ShopResponse GetShop(Guest& guest, LocalPlayer& player);
  SocialServer::PurchaseShopItemResponse Purchase(const Guest& guest, LocalPlayer& player, const std::string& customData);

  LocalBackend& m_backend;
  TcpServer m_lines;
  std::map<uint64_t, Guest> m_guests;               // by the numbers of their connections
  std::map<std::string, Invitation> m_invitations;  // those that haven't been answered yet, by their ids
};
