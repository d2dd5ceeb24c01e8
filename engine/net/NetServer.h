#pragma once
#include <map>

#include "engine/net/NetHandlers.h"
#include "engine/net/NetObject.h"
#include "engine/net/NetProtocol.h"
#include "engine/net/Transport.h"
#include "engine/objects/World.h"

/// A client, as the server sees it. Owned by the server; ends with the connection.
class NetConnection : public Owner {
 public:
  /// Whether it has said that objects may come.
  bool IsReady() const { return m_ready; }
  std::string address() const { return m_transport->AddressOf(m_peer); }
  LineStatistics Statistics() const { return m_transport->Statistics(m_peer); }
  /// Ends the connection when all that was sent has arrived.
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
  double m_begin = 0;  // real time
  bool m_accepted = false;
  bool m_ready = false;
};

/// Decides who sees which object. A server without one shows everything to everybody.
class Interest : public Component {
 public:
  /// Whether a client sees an object, asked when either of them is new.
  virtual bool Sees(const NetConnection& client, const NetObject& object) = 0;
  /// Adds all who shall see the object from now on; asked by NetServer::Rebuild.
  virtual void AddObservers(const NetObject& object, std::vector<NetConnection*>& observers) = 0;
  COMPONENT(Interest, Component)
};

/// The side that owns the objects: it spawns them, sets their values, takes the clients' commands and calls them back.
/// Takes in what came in the frame's arrivals, and sends at the frame's end.
class NetServer : public Owner {
 public:
  Signal<NetConnection&> connected;     // accepted
  Signal<NetConnection&> ready;         // and now seeing objects
  Signal<NetConnection&> disconnected;  // what it still owns is destroyed right after
  Ref<Interest> interest;

  explicit NetServer(World& world);
  ~NetServer() override;

  /// False when the port is taken. May be called again, to listen in another way too.
  bool Start(std::unique_ptr<Transport> transport, uint16_t port);
  void Stop();
  bool IsActive() const { return !m_transports.empty(); }
  uint16_t port() const { return m_transports.empty() ? 0 : m_transports.front()->port(); }
  std::vector<NetConnection*> Connections() const;

  /// Makes an object here and on all clients that see it; here it outlives scene changes. `prepare` runs before anything in it
  /// wakes.
  Ref<NetObject> Spawn(const Template& source, NetConnection* owner = nullptr,
                       const std::function<void(NetObject&)>& prepare = {}, Placement placement = {});
  /// Destroys it everywhere. Destroying the object itself does the same.
  void Despawn(NetObject& object);
  void SetOwner(NetObject& object, NetConnection* owner);
  NetObject* Find(uint32_t netId) const;
  /// In the order of their spawning.
  std::vector<NetObject*> Objects() const;

  void Show(NetObject& object, NetConnection& client);
  void Hide(NetObject& object, NetConnection& client);
  /// Asks the interest again.
  void Rebuild(NetObject& object);

  template <class M> void SendToAll(const M& message) {
    Bytes bytes = NetMessageBytes(NetKind::Message, SmallNumber{NetRegistry::NumberOf(typeid(M))}, message);
    for (NetConnection* client : Connections())
      if (client->IsReady()) client->Enqueue(bytes);
  }
  /// The one handler of a message, for as long as the listener lives; a new one replaces it.
  template <class M> void Handle(const Owner& listener, std::function<void(NetConnection&, const M&)> handler) {
    m_handlers.Set(typeid(M), listener,
                   [handler = std::move(handler)](NetConnection* sender, ByteReader& body) { handler(*sender, body.Read<M>()); });
  }
  template <class M> void Unhandle() { m_handlers.Remove(typeid(M)); }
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
  /// The object is gone, or goes: tells all who see it.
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
