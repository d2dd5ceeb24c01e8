#include "engine/net/NetManager.h"

namespace {
Ref<NetManager>& TheManager() {
  static Ref<NetManager> manager;
  return manager;
}
}  // namespace

NetManager* NetManager::Instance() { return TheManager().Get(); }

void NetManager::OnCreate() {
  if (TheManager()) return world().Destroy(object);
  TheManager() = this;
  world().SurviveScenes(*object);
  m_client = Make<NetClient>(world());
  m_server = Make<NetServer>(world());
  m_client->connected.Connect(this, [this] { OnClientConnect(); });
  m_client->disconnected.Connect(this, [this] { OnClientDisconnect(); });
  m_client->stopped.Connect(this, [this] { OnClientStop(); });
}

void NetManager::OnDestroy() {
  if (!m_client) return;  // it is the second NetManager, which never made a client
  m_client->Stop();
  m_server->Stop();
}

bool NetManager::StartClient() {
  client().ShareObjects(nullptr);
  return client().Start(makeTransport(), address, port);
}

bool NetManager::StartServer() { return server().Start(makeTransport(), port); }

bool NetManager::StartHost() {
  if (client().IsActive() || !StartServer()) return false;
  auto within = MakeMemoryTransport();
  Transport& listening = *within;
  if (!server().Start(std::move(within), 0)) return false;
  client().ShareObjects(m_server);
  return client().Start(MakeMemoryTransport(), "", listening.port());
}
