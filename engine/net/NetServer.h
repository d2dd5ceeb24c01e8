#pragma once
#include <map>

#include "engine/net/NetHandlers.h"
#include "engine/net/NetObject.h"
#include "engine/net/NetProtocol.h"
#include "engine/net/Transport.h"
#include "engine/objects/World.h"

/// A client of this server. It ends with the connection.
class NetConnection : public Owner {
 public:
  /// Whether it can show objects.
  bool IsReady() const { return m_ready; }
  LineStatistics Statistics() const { return m_transport->Statistics(m_peer); }
  /// Ends the connection when all messages have arrived.
  void Disconnect();
  template <class M> void Send(const M& message) {
    Enqueue(NetMessageBytes(NetKind::Message, SmallNumber{NetRegistry::NumberOf(typeid(M))}, message));
  }

 private:
  friend class NetObject;
  friend class NetServer;
  void Enqueue(std::span<const uint8_t> message);
  void Flush();

  Transport* m_transport = nullptr;
  PeerId m_peer = 0;
  Outbox m_outbox;
  PeerRecord m_record;
  double m_begin = 0;  // the real time when it connected
  bool m_accepted = false;
  bool m_ready = false;
};

/// Decides which clients see which objects. A server without an Interest shows everything to everybody.
class Interest : public Component {
 public:
  /// Whether a client sees an object. The server asks this when either of them is new.
  virtual bool Sees(const NetConnection& client, const NetObject& object) = 0;
  /// Adds all clients that shall see the object from now on. NetServer::Rebuild() calls this.
  virtual void AddObservers(const NetObject& object, std::vector<NetConnection*>& observers) = 0;
  COMPONENT(Interest, Component)
};

/// The server of a game over the network. It owns the objects: it makes them, sets their variables and carries out the clients'
/// commands. Messages are handled at the beginning of a frame, and sent at its end.
class NetServer : public Owner {
 public:
  Signal<NetConnection&> connected;     // a client has been accepted
  Signal<NetConnection&> ready;         // it sees objects now
  Signal<NetConnection&> disconnected;  // next, the objects that it still owns are destroyed
  Ref<Interest> interest;

  explicit NetServer(World& world);
  ~NetServer() override;

  /// Lets clients connect. False if the port is taken. With another transport it can be called again, so that clients can choose.
  bool Start(std::unique_ptr<Transport> transport, uint16_t port);
  void Stop();
  bool IsActive() const { return !m_transports.empty(); }
  uint16_t port() const { return m_transports.empty() ? 0 : m_transports.front()->port(); }
  std::vector<NetConnection*> Connections() const;

  /// Makes an object here and on all clients that see it. Here it stays when the scene is replaced. `prepare` is called before
  /// anything in it is awake.
  Ref<NetObject> Spawn(const Template& source, NetConnection* owner = nullptr,
                       const std::function<void(NetObject&)>& prepare = {}, Placement placement = {});
  /// Destroys an object here and on all clients. World::Destroy() does the same.
  void Despawn(NetObject& object);
  void SetOwner(NetObject& object, NetConnection* owner);
  NetObject* Find(uint32_t netId) const;
  /// All objects, beginning with the one that was spawned first.
  std::vector<NetObject*> Objects() const;

  void Show(NetObject& object, NetConnection& client);
  void Hide(NetObject& object, NetConnection& client);
  /// Asks the Interest again who sees the object.
  void Rebuild(NetObject& object);

  template <class M> void SendToAll(const M& message) {
    Bytes bytes = NetMessageBytes(NetKind::Message, SmallNumber{NetRegistry::NumberOf(typeid(M))}, message);
    for (NetConnection* client : Connections())
      if (client->IsReady()) client->Enqueue(bytes);
  }
  /// Sets who handles a message. There is only one handler, until another one is set or the listener ends.
  template <class M> void Handle(const Owner& listener, std::function<void(NetConnection&, const M&)> handler) {
    m_handlers.Set(typeid(M), listener,
                   [handler = std::move(handler)](NetConnection* sender, ByteReader& body) { handler(*sender, body.Read<M>()); });
  }
  bool logTraffic = false;

 private:
  friend class NetObject;
  // NetServerReceive.cpp
  void Receive();
  void Receive(NetConnection& client, ByteReader& message);
  void ReceiveHello(NetConnection& client, ByteReader& body);
  void ReceiveReady(NetConnection& client);
  void ReceiveCommand(NetConnection& client, ByteReader& body);

  struct Spawned {
    Ref<NetObject> object;
    std::vector<NetConnection*> observers;
    double nextSync = 0;
  };
  bool Sees(NetConnection& client, NetObject& object);
  void Finish(NetConnection& client);
  /// Tells all clients that see the object that it is gone.
  void Forget(uint32_t netId);
  void SendToObservers(NetObject& object, const Bytes& message);
  void Send();

  World& m_world;
  std::vector<std::unique_ptr<Transport>> m_transports;
  std::map<std::pair<Transport*, PeerId>, Owned<NetConnection>> m_connections;
  NetHandlers m_handlers;
  std::map<uint32_t, Spawned> m_objects;  // in the order of spawning
  uint32_t m_nextId = 1;
};
