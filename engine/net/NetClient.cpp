#include "engine/net/NetClient.h"

#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/net/NetRole.h"
#include "engine/net/Resolve.h"

NetRole& Role() {
  static NetRole role;
  return role;
}

NetClient::NetClient(World& world) : m_world(world) {
  world.At(Phase::Arrivals).Connect(this, [this] { Receive(); });
  world.At(Phase::EndOfFrame).Connect(this, [this] { Flush(); });
}

NetClient::~NetClient() {
  if (m_active) Role().clientActive = Role().clientConnected = Role().clientReady = false;
}

bool NetClient::Start(std::unique_ptr<Transport> transport, const std::string& host, uint16_t port) {
  if (m_active || m_finishing) return false;
  m_active = Role().clientActive = true;
  m_failure.clear();
  m_transport = std::move(transport);
  m_record = {};
  AwaitWelcome().Forget();
  if (!m_transport->Connect(host, port)) FindServer(host, port).Forget();
  return true;
}

Task<> NetClient::AwaitWelcome() {
  std::weak_ptr<Transport> transport = m_transport;
  co_await RealSeconds(maxSecondsToConnect);
  if (!m_connected && m_transport && transport.lock() == m_transport) Fail("the server doesn't answer");
}

void NetClient::Fail(std::string reason) {
  LogWarning("The connection ends: {}", reason);
  m_failure = std::move(reason);
  Finish();
}

Task<> NetClient::FindServer(std::string host, uint16_t port) {
  std::shared_ptr<Transport> transport = m_transport;
  auto find = [host] { return ::Resolve(host, true).value_or(""); };
  std::string address;
  try {
    address = co_await OnWorker(find);
  } catch (const std::exception& failure) {
    LogWarning("Can't look up {}: {}", host, failure.what());
  }
  if (transport != m_transport || transport->Connect(address, port)) co_return;
  m_failure = "no server is called " + host;
  Finish();
}

void NetClient::Ready() {
  if (!m_connected || m_ready) return;
  m_ready = Role().clientReady = true;
  Enqueue(NetMessageBytes(NetKind::Ready));
}

void NetClient::Disconnect() {
  if (!m_connected) return Finish();
  Flush();
  m_transport->Disconnect(m_server);
}

void NetClient::Stop() { Finish(); }

void NetClient::Finish() {
  if (!m_active) return;
  m_active = m_connected = m_ready = false;
  Role().clientActive = Role().clientConnected = Role().clientReady = false;
  m_transport = nullptr;
  m_outbox.Clear();
  m_finishing = true;
  disconnected();
  for (NetObject* object : Objects()) ReceiveDespawn(*object);
  m_objects.clear();
  m_finishing = false;
  stopped();
}

void NetClient::Enqueue(const Bytes& message) {
  if (!m_transport || m_outbox.Add(message)) return;
  Flush();
  m_outbox.Add(message);
}

void NetClient::Flush() {
  if (!m_transport) return;
  if (!m_outbox.packet().empty()) m_transport->Send(m_server, m_outbox.packet());
  m_outbox.Clear();
  m_transport->Flush();
}

LineStatistics NetClient::Statistics() const { return m_transport ? m_transport->Statistics(m_server) : LineStatistics(); }

NetObject* NetClient::Find(uint32_t netId) const {
  auto found = m_objects.find(netId);
  return found == m_objects.end() ? nullptr : found->second.Get();
}

std::vector<NetObject*> NetClient::Objects() const {
  std::vector<NetObject*> objects;
  for (auto& [id, object] : m_objects)
    if (object) objects.push_back(object.Get());
  std::ranges::sort(objects, {}, &NetObject::netId);
  return objects;
}
