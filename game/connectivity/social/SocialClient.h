#pragma once
#include <map>

#include "engine/net/TcpClient.h"
#include "game/base/GameEvents.h"
#include "game/connectivity/social/SocialHeartbeat.h"
#include "game/connectivity/social/SocialPlayer.h"
#include "game/records/social/PacketProtocol.h"
#include "game/records/social/SocialMessages.h"

/// Fails a request: there is no connection to the social server, or it ended before the answer came.
struct NotConnectedException : std::runtime_error {
  NotConnectedException() : std::runtime_error("there is no connection to the social server") {}
};

/// The one connection to the social server, as often as it is made. Logs in, sends requests, keeps `player` current from
/// answers and events, in the order in which they came.
class SocialClient : public Owner {
 public:
  enum class States { Connected = 0, Disconnected = 1, Connecting = 2 };
  using Request = SocialServer::PlayerRequestTypes;
  using Response = SocialServer::PlayerResponseBase;

  // For the next connection.
  std::string address;
  uint16_t port = 0;
  float PingInterval = 5;        // seconds
  float ConnectionTimeout = 15;  // seconds: for the login, and for the answer to a ping or a request
  SocialServer::Platform Platform = SocialServer::Platform::Unknown;
  /// Tests may set another one.
  static std::function<Owned<TcpClient>()> makeLine;

  /// Whether the server accepts the session. While there is a connection or an attempt, its result.
  Task<bool> ConnectWithCredentialsAsync(std::string playerId, std::string sessionToken);
  void Disconnect(DisconnectReason reason);
  /// Once a frame.
  void Update();

  States State() const { return m_state; }
  /// Seconds from the last ping to its answer; 0 without a connection.
  double RTT() const { return m_state == States::Connected ? m_heartbeat->RTT() : 0; }
  const SocialPlayer& player() const { return *m_player; }

  /// A connection that stood has ended. An attempt that failed is told by its result alone.
  Signal<DisconnectReason> DisconnectedFromServerEvent;
  Signal<ConnectionQuality> ConnectionQualityChangedEvent;                                // good or unreliable
  Signal<std::string, std::string, PlayerPresenceState> FriendPresenceStateChangedEvent;  // player's id, display name
  Signal<Friend> FriendshipRequestReceivedEvent;
  Signal<Friend> FriendshipRequestAcceptedEvent;
  Signal<Friend> FriendRemovedEvent;
  Signal<Invitation> ChallengeRequestReceivedEvent;
  Signal<Invitation> ChallengeRequestAcceptedEvent;
  Signal<Invitation> ChallengeRequestDeclinedEvent;
  Signal<Invitation> ChallengeRequestCancelledEvent;

  // Requests, in SocialRequests.cpp. A refusal is an answer; without a connection they fail with NotConnectedException.
  Task<Response> GetFriendListAsync();
  Task<SocialServer::AddFriendResponse> SendFriendshipRequestAsync(std::string friendId, std::string displayName);
  Task<SocialServer::AcceptFriendResponse> AcceptFriendRequestAsync(std::string friendId);
  Task<Response> SendUnfriendRequestAsync(std::string friendId);
  Task<SocialServer::ChallengeResponse> SendChallengeRequestAsync(std::string friendId);
  Task<Response> AcceptChallengeAsync(std::string invitationId);
  Task<Response> DeclineChallengeAsync(std::string invitationId);
  Task<Response> CancelChallengeAsync(std::string invitationId);
  Task<Response> NotifyInBattleAsync(std::string playerToBattle);
  Task<Response> NotifyInMenuAsync();
  Task<Response> RefreshPlayerDataAsync();
  Task<SocialServer::ShopResponse> RequestShopAsync();
  Task<SocialServer::PurchaseShopItemResponse> PurchaseShopItemAsync(std::string customData);
  Task<SocialServer::ChangeNameResponse> ChangeDisplayNameAsync(std::string displayName);
  Task<Response> ChangeAvatarAsync(std::string avatarId);
  Task<Response> ChangeSkinAsync(std::string serializedSkin);
  Task<Response> RequestUtcServerTime();

 private:
  struct Waiting {
    /// Gets the answer's message, or none when the connection has ended.
    std::function<void(const Bytes* message)> receive;
    double until = 0;  // real time
  };

  /// `onSuccess` runs before anything that came later is looked at.
  template <class R = Response> Task<R> Ask(Request type, std::string customData = {}, std::function<void(R&)> onSuccess = {});
  void Send(Request type, std::string customData, std::function<void(const Bytes* message)> receive);
  /// For longer than a server needs that understands and is understood.
  bool IsAnswerOverdue() const;

  void OpenLine(const std::string& sessionToken);
  void LogIn(const std::string& sessionToken);
  void OnAuthenticated(const SocialServer::AuthenticateResponse& answer);
  void StartHeartbeat();

  void Receive(const Bytes& bytes);
  void ReceiveMessage(const Bytes& message);
  void ReceiveResponse(const Bytes& message);
  template <class E> void ReceiveCounts(const E& event) {
    m_player->ConnectedFriendsCount = event.ConnectedFriendsCount;
    m_player->PendingFriendRequestsCount = event.PendingFriendRequestsCount;
  }
  void On(const SocialServer::FriendshipRequestReceivedEvent& event);
  void On(const SocialServer::FriendshipRequestAcceptedEvent& event);
  void On(const SocialServer::PresenceStateChangedEvent& event);
  void On(const SocialServer::InvitationUpdatedEvent& event);
  void On(const SocialServer::DisconnectionEvent& event);
  void On(const SocialServer::FriendRemovedEvent& event);

  States m_state = States::Disconnected;
  Completion<bool> m_connected;  // of the present or the last attempt
  std::unique_ptr<SocialPlayer> m_player = std::make_unique<SocialPlayer>();
  Owned<TcpClient> m_line;  // a new one for each attempt, so that nothing of the last one comes late
  PacketProtocol m_protocol;
  double m_loginUntil = 0;  // real time

  uint32_t m_lastRequest = 0;
  std::map<uint32_t, Waiting> m_pending;  // by the request's id

  std::unique_ptr<SocialHeartbeat> m_heartbeat;
  std::unique_ptr<Worker> m_heartbeatThread;  // while connected
  bool m_wasBad = false;
};
