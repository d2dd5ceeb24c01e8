#pragma once
#include "engine/objects/Object.h"

/// Has buttons that start and stop the client, or a client with a server of its own.
class UINetManager : public Component {
 public:
  void StartClient();
  void StartLocalHost();
  /// Only logs an error, as the client has no separate game server.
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

/// Has a button that stops the server.
class UIServer : public Component {
 public:
  void StopServer();
  COMPONENT(UIServer, Component, CALLS(StopServer))
};
