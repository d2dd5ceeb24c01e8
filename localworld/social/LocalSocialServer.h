#pragma once
#include "game/records/social/PacketProtocol.h"
#include "game/records/social/SocialMessages.h"
#include "localworld/TcpServer.h"
#include "localworld/backend/LocalBackend.h"

/// Stands in for the social server: knows who is there, who is whose friend and who invites whom to a battle; changes names and
/// looks, tells the time, and keeps the monster mall's shop. Players are the backend's.
class LocalSocialServer : public Owner {
 public:
  static constexpr size_t maxFriends = 40;  // of one player, requests included

  LocalSocialServer(LocalBackend& backend, uint16_t port);
  uint16_t port() const { return m_lines.port(); }
  TcpServer& lines() { return m_lines; }

  double secondsToAnswer = 30;                                 // then an invitation ends by itself
  std::optional<SocialServer::PlayerRequestTypes> unanswered;  // for tests: it is carried out all the same

 private:
  using Request = SocialServer::PlayerRequestBase;
  using Response = SocialServer::PlayerResponseBase;
  /// One connection; without a player until its login.
  struct Guest {
    uint64_t line = 0;
    PacketProtocol protocol = PacketProtocol();
    std::string playerId = {};
    PlayerPresenceState presence = PlayerPresenceState::Offline;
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
  /// Nothing happens when the player isn't there.
  void Tell(const std::string& playerId, const SocialServer::ServerEvent& event);
  Guest* GuestOf(const std::string& playerId);

  void LogIn(Guest& guest, const Request& request);
  void Leave(uint64_t line);
  void SetPresence(Guest& guest, PlayerPresenceState presence);
  PlayerPresenceState PresenceOf(const std::string& playerId);
  Response ChangeAvatar(LocalPlayer& player, const std::string& avatarId);
  Response ChangeSkin(LocalPlayer& player, const std::string& skin);
  SocialServer::ChangeNameResponse ChangeName(LocalPlayer& player, const std::string& name);

  // LocalFriends.cpp
  Response FriendList(const LocalPlayer& player);
  SocialServer::AddFriendResponse AddFriend(LocalPlayer& player, const std::string& friendId);
  SocialServer::AcceptFriendResponse AcceptFriend(LocalPlayer& player, const std::string& friendId);
  /// The game's own players are glad of everybody who has asked them, after a moment.
  Task<> LetBotsAccept(std::string playerId);
  Response RemoveFriend(LocalPlayer& player, const std::string& friendId);
  /// As the viewer may see that person: only friends know whether somebody is there.
  Friend SeenBy(const LocalPlayer& viewer, const LocalPlayer& person);
  /// Fills the event's two counts with those of the player who gets it.
  template <class E> E WithCounts(E event, const LocalPlayer& player);

  // LocalInvitations.cpp
  SocialServer::ChallengeResponse Challenge(Guest& guest, LocalPlayer& player, const std::string& friendId);
  Response AnswerInvitation(Guest& guest, const std::string& invitationId, Invitation::InvitationStates answer);
  /// Tells the other one, and lets both be free again unless they go into a battle.
  void CloseInvitation(const std::string& invitationId, Invitation::InvitationStates state, const std::string& closedBy);
  Task<> ExpireInvitation(std::string invitationId);
  void CloseInvitationsOf(const std::string& playerId);

  SocialServer::ShopResponse GetShop(LocalPlayer& player);
  SocialServer::PurchaseShopItemResponse Purchase(LocalPlayer& player, const std::string& customData);

  LocalBackend& m_backend;
  TcpServer m_lines;
  std::map<uint64_t, Guest> m_guests;               // by line
  std::map<std::string, Invitation> m_invitations;  // those that wait for an answer, by id
};
