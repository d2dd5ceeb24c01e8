#include "game/connectivity/social/SocialClient.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "game/base/DateTimeHelper.h"

std::function<Owned<TcpClient>()> SocialClient::makeLine = [] { return Make<TcpClient>(); };

Task<bool> SocialClient::ConnectWithCredentialsAsync(std::string playerId, std::string sessionToken) {
  constexpr int maxFriends = 40;
  if (m_state != States::Disconnected) return m_connected.task();
  m_state = States::Connecting;
  m_connected = Completion<bool>();
  m_player = std::make_unique<SocialPlayer>(std::move(playerId), maxFriends);
  m_protocol = PacketProtocol();
  m_loginUntil = Time().real + ConnectionTimeout;
  m_heartbeat = std::make_unique<SocialHeartbeat>(SocialHeartbeat::Pace{PingInterval, ConnectionTimeout}, NetTime());
  m_wasBad = false;
  OpenLine(sessionToken);
  return m_connected.task();
}

void SocialClient::OpenLine(const std::string& sessionToken) {
  LogInfo("Social Client connecting to: {}:{} - PingInterval {}, ConnectionTimeout {}", address, port, PingInterval,
          ConnectionTimeout);
  m_line = makeLine();
  m_line->connected.Connect(this, [this, sessionToken] { LogIn(sessionToken); });
  m_line->received.Connect(this, [this](const Bytes& bytes) { Receive(bytes); });
  m_line->failed.Connect(this, [](const std::string& failure) { LogInfo("Social Client: {}", failure); });
  m_line->disconnected.Connect(this, [this] { Disconnect(DisconnectReason::Unknown); });
  m_line->Connect(address, port);
}

void SocialClient::LogIn(const std::string& sessionToken) {
  LogInfo("SocialClient connected a new session with Id {}", m_line->sessionId());
  Send(Request::Authenticate, WriteJson(SocialServer::AuthenticationPayload{Platform, sessionToken}).Text(),
       [this](const Bytes* message) {
         if (!message) return;
         try {
           OnAuthenticated(SocialServer::ReadResponse<SocialServer::AuthenticateResponse>(*message, Request::Authenticate));
         } catch (const WireFailure& failure) {
           LogError("The social server's answer to the login can't be read: {}", failure.what());
           Disconnect(DisconnectReason::ProtocolViolation);
         }
       });
}

void SocialClient::OnAuthenticated(const SocialServer::AuthenticateResponse& answer) {
  if (!answer.success) {
    LogInfo("The social server refuses the session");
    return Disconnect(DisconnectReason::Unknown);
  }
  if (std::optional<DateTime> now = DateTime::Parse(answer.ServerTime)) DateTimeHelper::SetReferenceTime(*now);
  m_player->PendingFriendRequestsCount = answer.PendingFriendRequestsCount;
  m_player->ConnectedFriendsCount = answer.ConnectedFriendsCount;
  LogInfo("Authenticated with SocialServer with sessionId: {}, Server time is: {}, Pending friends: {}, Connected friends: {}",
          m_line->sessionId(), answer.ServerTime, answer.PendingFriendRequestsCount, answer.ConnectedFriendsCount);
  m_state = States::Connected;
  StartHeartbeat();
  m_connected.Set(true);
}

void SocialClient::StartHeartbeat() {
  auto beat = [heartbeat = m_heartbeat.get(), line = m_line.Get(), ping = SocialServer::PlayerRequestBase()]() mutable {
    heartbeat->Beat(NetTime(), line->LastReceived(), [&] {
      ping.id++;  // pings are counted apart from all other requests
      line->Send(PacketProtocol::WrapMessage(SocialServer::MessageOf(ping)));
    });
  };
  m_heartbeatThread = std::make_unique<Worker>("SocialClientHeartbeat", 100, std::move(beat));
}

void SocialClient::Disconnect(DisconnectReason reason) {
  if (m_state == States::Disconnected) return;
  LogInfo("SocialClient disconnected a session with Id {}. Reason: {}, Time left: {}s", m_line->sessionId(), NameOf(reason),
          m_heartbeat->TimeLeft());
  bool stood = std::exchange(m_state, States::Disconnected) == States::Connected;
  m_heartbeatThread.reset();
  m_line->Close();
  m_connected.Set(false);
  std::map<uint32_t, Waiting> unanswered = std::exchange(m_pending, {});
  if (stood) DisconnectedFromServerEvent(reason);
  for (auto& [id, waiting] : unanswered) waiting.receive(nullptr);
}

bool SocialClient::IsAnswerOverdue() const {
  return std::ranges::any_of(m_pending, [](auto& asked) { return Time().real >= asked.second.until; });
}

void SocialClient::Update() {
  if (m_state == States::Connecting && Time().real >= m_loginUntil) {
    LogWarning("The social server doesn't answer the login");
    return Disconnect(DisconnectReason::TimeOut);
  }
  if (m_state != States::Connected) return;
  bool isBad = m_heartbeat->IsBad();
  if (std::exchange(m_wasBad, isBad) != isBad)
    ConnectionQualityChangedEvent(isBad ? ConnectionQuality::UNRELIABLE : ConnectionQuality::GOOD);
  if (IsAnswerOverdue()) {
    LogWarning("The social server leaves a request unanswered");
    return Disconnect(DisconnectReason::TimeOut);
  }
  if (m_heartbeat->TimeLeft() > 0) return;
  LogWarning("SocialClient disconnected due to CLIENT_TIMEOUT. TimeLeft: {}s", m_heartbeat->TimeLeft());
  Disconnect(DisconnectReason::TimeOut);
}

void SocialClient::Send(Request type, std::string customData, std::function<void(const Bytes* message)> receive) {
  if (m_state != States::Connected && type != Request::Authenticate) return receive(nullptr);
  uint32_t id = m_lastRequest + 1;
  Bytes frame =
      PacketProtocol::WrapMessage(SocialServer::MessageOf(SocialServer::PlayerRequestBase{id, type, std::move(customData)}));
  m_lastRequest = id;
  m_pending[id] = {std::move(receive), Time().real + ConnectionTimeout};
  m_line->Send(std::move(frame));
}
