#pragma once
#include "game/connectivity/social/SocialClient.h"

/// Gives the error that tells the player why the connection was lost.
NetErrorCode ToNetErrorCode(DisconnectReason reason);

/// Owns the game's connection to the social server, and reads its settings. Tells the game when the connection gets bad or is
/// lost. The world's frames call it.
class SocialClientManager : public Owner {
 public:
  SocialClientManager();

  /// Connects the player, unless the same one is already connected. False if it fails.
  Task<bool> Connect(std::string playerId, std::string sessionToken);
  /// Ends the connection because the game wants it. The player gets no alert.
  void Disconnect() { m_client.Disconnect(DisconnectReason::ManualDisconnection); }
  SocialClient& Client() { return m_client; }
  const SocialClient& Client() const { return m_client; }

 private:
  void SetUpClient();
  void OnDisconnected(DisconnectReason reason);
  SocialClient m_client;
};
