#pragma once
#include "engine/objects/Object.h"

/// Starts and stops the client, or a host with a server of its own.
class UINetManager : public Component {
 public:
  void StartClient();
  void StartLocalHost();
  /// The client has no game server to start.
  void StartServer();
  void Stop();
  void OfflineBattle() {}
  void OfflineBattleWithBots() {}

 protected:
  void OnStart() override;
  void OnUpdate(float) override;

 private:
  Ref<Object> home, inGame;
  bool inClientMode = false;
  COMPONENT(UINetManager, Component, CALLS(StartClient, StartLocalHost, StartServer, Stop, OfflineBattle, OfflineBattleWithBots))
};

/// Stops the server.
class UIServer : public Component {
 public:
  void StopServer();
  COMPONENT(UIServer, Component, CALLS(StopServer))
};
