#pragma once
#include "engine/net/NetClient.h"
#include "engine/net/NetServer.h"

/// The process's place in a game over the network: its client, its server, or both. There is one; it survives scene loads,
/// and a second one, as a scene that is loaded again brings it along, goes at once. Games derive their own from it.
class NetManager : public Component {
 public:
  std::string address = "localhost";  // of the server; a name will do
  uint16_t port = 7777;
  /// Tests may set another one.
  std::function<std::unique_ptr<Transport>()> makeTransport = MakeUdpTransport;

  /// None before the first one woke and after its end.
  static NetManager* Instance();

  bool StartClient();
  void StopClient() { client().Stop(); }
  /// Port 0 takes any free one.
  bool StartServer();
  /// A server with a client in the same process, which share their objects.
  bool StartHost();
  void StopServer() { server().Stop(); }

  NetClient& client() { return *m_client; }
  NetServer& server() { return *m_server; }

 protected:
  // Who overrides one of these two calls it.
  void OnCreate() override;
  void OnDestroy() override;
  /// The server has accepted this client.
  virtual void OnClientConnect() {}
  /// After every kind of end, also of an attempt; then OnClientStop.
  virtual void OnClientDisconnect() {}
  virtual void OnClientStop() {}

 private:
  Owned<NetClient> m_client;
  Owned<NetServer> m_server;
  COMPONENT(NetManager, Component, FIELDS(address, port))
};
