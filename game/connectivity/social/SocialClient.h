#pragma once
#include <map>

#include "engine/net/TcpClient.h"
#include "game/base/GameEvents.h"
#include "game/connectivity/social/SocialHeartbeat.h"
#include "game/connectivity/social/SocialPlayer.h"
#include "game/contracts/ISocialClientService.h"
#include "game/records/social/PacketProtocol.h"
#include "game/records/social/SocialMessages.h"

/// The connection to the social server. It may be made again and again. It logs in, sends requests, and applies answers and
/// events to `player` in the order in which they arrive.
class SocialClient : public Owner {
 public:
  enum class States { Connected = 0, Disconnected = 1, Connecting = 2 };
  using Request = SocialServer::PlayerRequestTypes;
  using Response = SocialServer::PlayerResponseBase;

  // These only count for the next connection.
  std::string address;
  uint16_t port = 0;
  float PingInterval = 5;        // in seconds
  float ConnectionTimeout = 15;  // seconds to wait for the login, and for the answer to a ping or request
  SocialServer::Platform Platform = SocialServer::Platform::Unknown;
  /// Creates the network connection. Tests may replace this.
  static std::function<Owned<TcpClient>()> makeLine;

  /// False if the server refuses the session. If there is already a connection, or one is being made, this gives its result.
  Task<bool> ConnectWithCredentialsAsync(std::string playerId, std::string sessionToken);
  void Disconnect(DisconnectReason reason);
  /// Call this in each frame.
  void Update();

  States State() const { return m_state; }
  /// How many seconds the last ping has taken. 0 if there is no connection.
  double RTT() const { return m_state == States::Connected ? m_heartbeat->RTT() : 0; }
  const SocialPlayer& player() const { return *m_player; }

  /// The connection has ended. If it couldn't even be made, only the result of ConnectWithCredentialsAsync() tells that.
  Signal<DisconnectReason> DisconnectedFromServerEvent;
  Signal<ConnectionQuality> ConnectionQualityChangedEvent;                                // GOOD or UNRELIABLE
  Signal<std::string, std::string, PlayerPresenceState> FriendPresenceStateChangedEvent;  // a friend's id and name
  Signal<Friend> FriendshipRequestReceivedEvent;
  Signal<Friend> FriendshipRequestAcceptedEvent;
  Signal<Friend> FriendRemovedEvent;
  Signal<Invitation> ChallengeRequestReceivedEvent;
  Signal<Invitation> ChallengeRequestAcceptedEvent;
  Signal<Invitation> ChallengeRequestDeclinedEvent;
  Signal<Invitation> ChallengeRequestCancelledEvent;

  // Requests to the server, which are in SocialRequests.cpp. If the server refuses something, that is an ordinary answer. Without
  // a connection they throw NotConnectedException.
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
    /// Gets the answer, or null if the connection has ended.
    std::function<void(const Bytes* message)> receive;
    double until = 0;  // real time at which waiting ends
  };

  /// Sends a request, and waits for its answer. `onSuccess` is called before any later message is read.
  template <class R = Response> Task<R> Ask(Request type, std::string customData = {}, std::function<void(R&)> onSuccess = {});
  void Send(Request type, std::string customData, std::function<void(const Bytes* message)> receive);
  /// Whether an answer is so late that the connection must be broken.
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
  Completion<bool> m_connected;  // the result of the present or last attempt
  std::unique_ptr<SocialPlayer> m_player = std::make_unique<SocialPlayer>();
  Owned<TcpClient> m_line;  // is new for each attempt, so that nothing can arrive late from the one before
  PacketProtocol m_protocol;
  double m_loginUntil = 0;  // real time at which waiting for the login ends

  uint32_t m_lastRequest = 0;
  std::map<uint32_t, Waiting> m_pending;  // by the request's id

  std::unique_ptr<SocialHeartbeat> m_heartbeat;
  std::unique_ptr<Worker> m_heartbeatThread;  // exists while there is a connection
  bool m_wasBad = false;
};
