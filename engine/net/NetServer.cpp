#include "engine/net/NetServer.h"

#include "engine/base/Time.h"
#include "engine/net/NetRole.h"
#include "engine/net/NetState.h"

void NetConnection::Disconnect() {
  Flush();
  m_transport->Disconnect(m_peer);
}

void NetConnection::Enqueue(std::span<const uint8_t> message) {
  if (m_outbox.Add(message)) return;
  Flush();
  m_outbox.Add(message);
}

void NetConnection::Flush() {
  if (!m_outbox.packet().empty()) m_transport->Send(m_peer, m_outbox.packet());
  m_outbox.Clear();
}

NetServer::NetServer(World& world) : m_world(world) {
  world.At(Phase::Arrivals).Connect(this, [this] { Receive(); });
  world.At(Phase::EndOfFrame).Connect(this, [this] { Send(); });
}

NetServer::~NetServer() {
  if (IsActive()) Role().serverActive = false;
}

bool NetServer::Start(std::unique_ptr<Transport> transport, uint16_t port) {
  if (!transport->Listen(port)) return false;
  m_transports.push_back(std::move(transport));
  Role().serverActive = true;
  return true;
}

void NetServer::Stop() {
  if (!IsActive()) return;
  while (!m_connections.empty()) Finish(*m_connections.begin()->second);
  while (!m_objects.empty()) {
    Ref<NetObject> object = m_objects.begin()->second.object;
    Forget(m_objects.begin()->first);
    if (object) m_world.Destroy(object->object);
  }
  m_transports.clear();
  Role().serverActive = false;
}

std::vector<NetConnection*> NetServer::Connections() const {
  std::vector<NetConnection*> accepted;
  for (auto& [key, client] : m_connections)
    if (client->m_accepted) accepted.push_back(client.Get());
  return accepted;
}

void NetServer::Finish(NetConnection& client) {
  Ref<NetConnection> alive(&client);
  if (std::exchange(client.m_accepted, false)) disconnected(client);
  if (!alive) return;  // a listener has stopped the server
  std::vector<Ref<NetObject>> owned;
  for (auto& [id, spawned] : m_objects) {
    std::erase(spawned.observers, &client);
    if (spawned.object && spawned.object->m_owner == &client) owned.push_back(spawned.object);
  }
  for (auto& object : owned)
    if (object) Despawn(*object);
  m_connections.erase({client.m_transport, client.m_peer});
}

Ref<NetObject> NetServer::Spawn(const Template& source, NetConnection* owner, const std::function<void(NetObject&)>& prepare,
                                Placement placement) {
  if (!IsActive()) throw std::logic_error("only an active server spawns objects");
  Ref<NetObject> object;
  auto adopt = [&](Object& copy) {
    NetObject* made = copy.Get<NetObject>();
    if (!made) throw std::logic_error("the template " + source.address() + " has no NetObject");
    made->m_server = this;
    made->m_owner = owner;
    made->m_netId = m_nextId++;
    made->m_template = source.address();
    object = made;
    if (prepare) prepare(*made);
  };
  m_world.Instantiate(source, nullptr, adopt, placement);
  if (!object) return object;
  m_world.SurviveScenes(*object->object);
  m_objects[object->m_netId].object = object;
  TakeDirty(*object);  // these changes aren't needed, as the whole state is sent now
  for (NetConnection* client : Connections())
    if (client->IsReady() && Sees(*client, *object)) Show(*object, *client);
  return object;
}

void NetServer::Despawn(NetObject& object) {
  Forget(object.m_netId);
  m_world.Destroy(object.object);
}

void NetServer::Forget(uint32_t netId) {
  auto found = m_objects.find(netId);
  if (found == m_objects.end()) return;
  Spawned spawned = std::move(found->second);
  m_objects.erase(found);
  Bytes message = NetMessageBytes(NetKind::Despawn, SmallNumber{netId});
  for (NetConnection* client : spawned.observers) client->Enqueue(message);
  if (spawned.object) spawned.object->m_server = nullptr;
}

void NetServer::SetOwner(NetObject& object, NetConnection* owner) {
  NetConnection* before = object.owner();
  if (before == owner) return;
  object.m_owner = owner;
  if (before) before->Enqueue(NetMessageBytes(NetKind::Ownership, SmallNumber{object.m_netId}, false));
  if (owner) owner->Enqueue(NetMessageBytes(NetKind::Ownership, SmallNumber{object.m_netId}, true));
}

NetObject* NetServer::Find(uint32_t netId) const {
  auto found = m_objects.find(netId);
  return found == m_objects.end() ? nullptr : found->second.object.Get();
}

std::vector<NetObject*> NetServer::Objects() const {
  std::vector<NetObject*> objects;
  for (auto& [id, spawned] : m_objects)
    if (spawned.object) objects.push_back(spawned.object.Get());
  return objects;
}

bool NetServer::Sees(NetConnection& client, NetObject& object) { return !interest || interest->Sees(client, object); }

void NetServer::Show(NetObject& object, NetConnection& client) {
  std::vector<NetConnection*>& observers = m_objects.at(object.m_netId).observers;
  if (std::ranges::count(observers, &client)) return;
  observers.push_back(&client);
  ByteWriter state;
  WriteFullState(object, state);
  Transform& place = object.object->transform;
  client.Enqueue(NetMessageBytes(NetKind::Spawn, SmallNumber{object.m_netId}, object.m_template, object.m_owner == &client,
                                 place.position(), place.rotation(), RawBytes{state.bytes()}));
}

void NetServer::Hide(NetObject& object, NetConnection& client) {
  if (std::erase(m_objects.at(object.m_netId).observers, &client) > 0)
    client.Enqueue(NetMessageBytes(NetKind::Despawn, SmallNumber{object.m_netId}));
}

void NetServer::Rebuild(NetObject& object) {
  std::vector<NetConnection*> observers;
  if (interest)
    interest->AddObservers(object, observers);
  else
    observers = Connections();
  for (NetConnection* client : Connections()) {
    bool sees = client->IsReady() && std::ranges::count(observers, client);
    sees ? Show(object, *client) : Hide(object, *client);
  }
}

void NetServer::SendToObservers(NetObject& object, const Bytes& message) {
  auto found = m_objects.find(object.m_netId);
  if (found == m_objects.end()) return;
  for (NetConnection* client : found->second.observers) client->Enqueue(message);
}

void NetServer::Send() {
  std::vector<uint32_t> gone;
  for (auto& [id, spawned] : m_objects) {
    if (!spawned.object) {
      gone.push_back(id);
      continue;
    }
    NetObject& object = *spawned.object;
    if (Time().real < spawned.nextSync) continue;
    spawned.nextSync = Time().real + object.syncInterval;
    uint64_t dirty = TakeDirty(object);
    if (dirty == 0 || spawned.observers.empty()) continue;
    ByteWriter changes;
    WriteChanges(object, dirty, changes);
    SendToObservers(object, NetMessageBytes(NetKind::State, SmallNumber{id}, RawBytes{changes.bytes()}));
  }
  for (uint32_t id : gone) Forget(id);
  for (auto& [key, client] : m_connections) client->Flush();
  for (auto& transport : m_transports) transport->Flush();
}
