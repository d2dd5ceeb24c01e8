#pragma once
#include "engine/net/NetClient.h"
#include "engine/net/NetServer.h"

/// Makes this process a client or a server, or both. Games derive a class of their own from it. There is only one, which stays
/// when the scene is replaced. If a scene brings another one, that is destroyed at once.
class NetManager : public Component {
 public:
  std::string address = "localhost";  // the server's address or name
  uint16_t port = 7777;
  /// Tests can set this to do without a network.
  std::function<std::unique_ptr<Transport>()> makeTransport = MakeUdpTransport;

  /// Null before the first one is awake and after its end.
  static NetManager* Instance();

  bool StartClient();
  void StopClient() { client().Stop(); }
  /// With port 0 it takes any free one.
  bool StartServer();
  /// Starts a server and a client that use the same objects.
  bool StartHost();
  void StopServer() { server().Stop(); }

  NetClient& client() { return *m_client; }
  NetServer& server() { return *m_server; }

 protected:
  // Classes that override these two must call them.
  void OnCreate() override;
  void OnDestroy() override;
  /// The server has accepted this client.
  virtual void OnClientConnect() {}
  /// The connection has ended, or couldn't be made. OnClientStop follows.
  virtual void OnClientDisconnect() {}
  virtual void OnClientStop() {}

 private:
  Owned<NetClient> m_client;
  Owned<NetServer> m_server;
  COMPONENT(NetManager, Component, FIELDS(address, port))
};
