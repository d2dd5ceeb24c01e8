#pragma once
#include <unordered_map>

#include "engine/net/NetHandlers.h"
#include "engine/net/NetObject.h"
#include "engine/net/NetProtocol.h"
#include "engine/net/Transport.h"
#include "engine/objects/World.h"

/// One side of a game: its connection to a server, and the objects that the server shows it.
/// Takes in what came in the frame's arrivals, and sends at the frame's end.
class NetClient : public Owner {
 public:
  Signal<> connected;     // the server has accepted this client
  Signal<> disconnected;  // after every kind of end, also of an attempt
  Signal<> stopped;       // right after it; all objects are gone

  explicit NetClient(World& world);
  ~NetClient() override;

  /// How long a server may take to accept this client, in seconds; then the attempt ends.
  double maxSecondsToConnect = 10;
  /// To an address or a name. False while it is active.
  bool Start(std::unique_ptr<Transport> transport, const std::string& host, uint16_t port);
  /// Says that objects may come.
  void Ready();
  /// Ends the connection once all that was sent has arrived: the signals follow later. An attempt ends at once.
  void Disconnect();
  /// Ends it at once. The signals are raised inside the call.
  void Stop();

  bool IsActive() const { return m_active; }
  bool IsConnected() const { return m_connected; }
  bool IsReady() const { return m_ready; }
  /// Why the last connection failed, as far as it is known.
  const std::string& failure() const { return m_failure; }
  LineStatistics Statistics() const;

  /// What the server may show. Registering a template again replaces it.
  void RegisterTemplate(const Template& source) { m_templates[source.address()] = source; }
  /// Spawned objects by their id; none for others.
  NetObject* Find(uint32_t netId) const;
  std::vector<NetObject*> Objects() const;

  template <class M> void Send(const M& message) {
    Enqueue(NetMessageBytes(NetKind::Message, SmallNumber{NetRegistry::NumberOf(typeid(M))}, message));
  }
  /// The one handler of a message, for as long as the listener lives; a new one replaces it.
  template <class M> void Handle(const Owner& listener, std::function<void(const M&)> handler) {
    m_handlers.Set(typeid(M), listener,
                   [handler = std::move(handler)](NetConnection*, ByteReader& body) { handler(body.Read<M>()); });
  }
  template <class M> void Unhandle() { m_handlers.Remove(typeid(M)); }

  /// For a process that is the server too: both share their objects.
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
  PeerRecord m_record;  // of the server
  std::unordered_map<std::string, Template> m_templates;
  NetHandlers m_handlers;
  std::unordered_map<uint32_t, Ref<NetObject>> m_objects;
  Ref<NetServer> m_shared;
};
