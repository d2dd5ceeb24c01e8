#pragma once
#include "game/connectivity/social/SocialClient.h"

/// The error by which the game tells the player why the connection was lost.
NetErrorCode ToNetErrorCode(DisconnectReason reason);

/// Makes the game's connection to the social server as the settings say, and tells the game when the line gets bad or breaks.
/// Takes part in the world's frames.
class SocialClientManager : public Owner {
 public:
  SocialClientManager();

  /// Whether the player is connected now. Keeps a connection that stands.
  Task<bool> Connect(std::string playerId, std::string sessionToken);
  /// The game wants this, so no alert follows.
  void Disconnect() { m_client.Disconnect(DisconnectReason::ManualDisconnection); }
  SocialClient& Client() { return m_client; }
  const SocialClient& Client() const { return m_client; }

 private:
  void SetUpClient();
  void OnDisconnected(DisconnectReason reason);
  SocialClient m_client;
};
