#include "game/connectivity/social/SocialClientManager.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/App.h"
#include "engine/objects/World.h"
#include "game/base/GameConfig.h"

NetErrorCode ToNetErrorCode(DisconnectReason reason) {
  return reason == DisconnectReason::ConnectedFromAnotherDevice ? NetErrorCode::MULTILOGIN : NetErrorCode::SOCIAL_UNKNOWN;
}

namespace {
SocialServer::Platform ThisPlatform() {
  switch (App().platform) {
    case Platform::Windows: return SocialServer::Platform::Windows;
    case Platform::IPhone: return SocialServer::Platform::IOS;
    case Platform::Android: return SocialServer::Platform::Android;
    default: return SocialServer::Platform::Unknown;
  }
}
}  // namespace

SocialClientManager::SocialClientManager() {
  TheWorld().At(Phase::LateUpdates).Connect(this, [this] { m_client.Update(); });
  m_client.DisconnectedFromServerEvent.Connect(this, &SocialClientManager::OnDisconnected);
  m_client.ConnectionQualityChangedEvent.Connect(
      this, [](ConnectionQuality quality) { GameEvents().ConnectionQualityChanged(quality, NetErrorCode::UNKNOWN); });
}

void SocialClientManager::SetUpClient() {
  m_client.address = Trim(GameConfig::SOCIAL_SERVER_IP);
  m_client.port = uint16_t(GameConfig::SOCIAL_SERVER_PORT);
  m_client.PingInterval = GameConfig::SOCIAL_PING_TIMEOUT;
  m_client.ConnectionTimeout = GameConfig::SOCIAL_CONN_TIMEOUT;
  m_client.Platform = ThisPlatform();
}

Task<bool> SocialClientManager::Connect(std::string playerId, std::string sessionToken) {
  if (m_client.player().PlayerId != playerId) Disconnect();  // another player was connected
  if (m_client.State() == SocialClient::States::Disconnected) SetUpClient();
  if (m_client.address.empty()) {
    LogError("The settings name no social server");
    co_return false;
  }
  bool connected = co_await m_client.ConnectWithCredentialsAsync(std::move(playerId), std::move(sessionToken));
  co_return connected;
}

void SocialClientManager::OnDisconnected(DisconnectReason reason) {
  if (reason == DisconnectReason::ManualDisconnection) return;
  NetErrorCode code = ToNetErrorCode(reason);
  if (App().JustResumed()) code = NetErrorCode::DISCONNECTED_IN_BACKGROUND;
  LogError("[{}] Disconnected from social server. Reason: {}, told as {}", Time().frame, NameOf(reason), NameOf(code));
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, code);
}
