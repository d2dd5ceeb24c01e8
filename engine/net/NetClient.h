#pragma once
#include <unordered_map>

#include "engine/net/NetHandlers.h"
#include "engine/net/NetObject.h"
#include "engine/net/NetProtocol.h"
#include "engine/net/Transport.h"
#include "engine/objects/World.h"

/// A player's side of a game over the network: the connection to a server, and the objects that the server shows. Messages are
/// handled at the beginning of a frame, and sent at its end.
class NetClient : public Owner {
 public:
  Signal<> connected;     // the server has accepted this client
  Signal<> disconnected;  // the connection has ended, or couldn't be made
  Signal<> stopped;       // comes right after `disconnected`, when all objects are gone

  explicit NetClient(World& world);
  ~NetClient() override;

  /// After so many seconds it gives up if the server hasn't accepted it.
  double maxSecondsToConnect = 10;
  /// Connects to an address or a name. False if it is connected, or trying to.
  bool Start(std::unique_ptr<Transport> transport, const std::string& host, uint16_t port);
  /// Tells the server that this client can show objects now.
  void Ready();
  /// Ends the connection when all messages have arrived. The signals are raised then. An attempt to connect ends at once.
  void Disconnect();
  /// Ends the connection at once, and raises the signals before it returns.
  void Stop();

  bool IsActive() const { return m_active; }
  bool IsConnected() const { return m_connected; }
  bool IsReady() const { return m_ready; }
  /// Why the last connection has ended. Empty if that isn't known.
  const std::string& failure() const { return m_failure; }
  LineStatistics Statistics() const;

  /// The server can only show objects of registered templates.
  void RegisterTemplate(const Template& source) { m_templates[source.address()] = source; }
  /// Finds an object by its id. Null if there is none.
  NetObject* Find(uint32_t netId) const;
  std::vector<NetObject*> Objects() const;

  template <class M> void Send(const M& message) {
    Enqueue(NetMessageBytes(NetKind::Message, SmallNumber{NetRegistry::NumberOf(typeid(M))}, message));
  }
  /// Sets who handles a message. There is only one handler, until another one is set or the listener ends.
  template <class M> void Handle(const Owner& listener, std::function<void(const M&)> handler) {
    m_handlers.Set(typeid(M), listener,
                   [handler = std::move(handler)](NetConnection*, ByteReader& body) { handler(body.Read<M>()); });
  }
  template <class M> void Unhandle() { m_handlers.Remove(typeid(M)); }

  /// For a process that is client and server: both use the same objects.
  void ShareObjects(Ref<NetServer> server) { m_shared = server; }
  bool logTraffic = false;

 private:
  friend class NetObject;
  Task<> FindServer(std::string host, uint16_t port);
  void Enqueue(const Bytes& message);
  void Flush();
  void Finish();
  void Fail(std::string reason);
  Task<> AwaitWelcome();

  // NetClientReceive.cpp
  void Receive();
  void Receive(ByteReader& message);
  void ReceiveSpawn(ByteReader& body);
  void ReceiveState(NetObject& object, ByteReader& body);
  void ReceiveCall(NetObject& object, ByteReader& body);
  void ReceiveOwnership(NetObject& object, bool isLocal);
  void ReceiveDespawn(NetObject& object);
  void StartObject(Ref<NetObject> object, uint64_t others);

  World& m_world;
  std::shared_ptr<Transport> m_transport;
  PeerId m_server = 0;
  Outbox m_outbox;
  bool m_active = false;
  bool m_connected = false;
  bool m_ready = false;
  bool m_finishing = false;
  std::string m_failure;
  PeerRecord m_record;  // about the server
  std::unordered_map<std::string, Template> m_templates;
  NetHandlers m_handlers;
  std::unordered_map<uint32_t, Ref<NetObject>> m_objects;
  Ref<NetServer> m_shared;
};
