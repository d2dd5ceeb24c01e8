#include "engine/net/NetObject.h"

#include "engine/base/Log.h"
#include "engine/net/NetClient.h"
#include "engine/net/NetServer.h"
#include "engine/objects/Class.h"

const NetClass& NetObject::netClass() const {
  if (!m_netClass) m_netClass = &NetRegistry::ClassOf(classInfo().type);
  return *m_netClass;
}

void NetObject::SendCommand(const OperationKey& operation, const Bytes& arguments) {
  const NetCall* call = netClass().Find(operation);
  if (!call || call->kind != NetCallKind::Command) throw std::logic_error("no such command is declared in " + netClass().name);
  if (!m_client || !m_isLocal)
    return LogWarning("Command {} of {} called without an active client that owns it", call->name, LogName());
  uint32_t number = uint32_t(netClass().NumberOf(*call));
  m_client->Enqueue(NetMessageBytes(NetKind::Command, SmallNumber{m_netId}, SmallNumber{number}, RawBytes{arguments}));
}

void NetObject::SendCall(const OperationKey& operation, const Bytes& arguments, NetConnection* to) {
  const NetCall* call = netClass().Find(operation);
  if (!call || call->kind == NetCallKind::Command || (!to && call->kind != NetCallKind::ToAll))
    throw std::logic_error("no such call is declared in " + netClass().name);
  if (!m_server) return LogWarning("Call {} of {} called when server was not active", call->name, LogName());
  uint32_t number = uint32_t(netClass().NumberOf(*call));
  Bytes message = NetMessageBytes(NetKind::Call, SmallNumber{m_netId}, SmallNumber{number}, RawBytes{arguments});
  to ? to->Enqueue(message) : m_server->SendToObservers(*this, message);
}

NetObject* NetObject::Beside(uint32_t netId) const {
  if (m_server) return m_server->Find(netId);
  return m_client ? m_client->Find(netId) : nullptr;
}

std::vector<NetObject*> NetObject::AllBeside() const {
  if (m_server) return m_server->Objects();
  return m_client ? m_client->Objects() : std::vector<NetObject*>();
}

void NetObject::StopOnClient() {
  if (!m_client) return;
  OnNetStop();
  m_client = nullptr;
  m_isLocal = false;
}

void NetObject::OnDestroy() {
  StopOnClient();
  if (m_server) m_server->Forget(m_netId);
}
