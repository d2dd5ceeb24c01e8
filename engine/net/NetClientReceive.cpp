#include "engine/base/Log.h"
#include "engine/net/NetClient.h"
#include "engine/net/NetRole.h"
#include "engine/net/NetServer.h"
#include "engine/net/NetState.h"

void NetClient::Receive() {
  std::shared_ptr<Transport> transport = m_transport;  // a handler may stop this client or start it again
  auto goOn = [&] { return transport && transport == m_transport; };
  TransportEvent event;
  while (goOn() && transport->Next(event)) {
    switch (event.kind) {
      case TransportEvent::Connected:
        m_server = event.peer;
        Enqueue(NetMessageBytes(NetKind::Hello, netProtocol, NetRegistry::Version()));
        break;
      case TransportEvent::Received:
        ReceivePacket(event.packet, "the server", m_record, goOn, [this](ByteReader& message) { Receive(message); });
        if (goOn() && m_record.IsRubbish()) Fail("the server sends mostly rubbish");
        break;
      case TransportEvent::Disconnected: Finish(); break;
    }
  }
}

void NetClient::Receive(ByteReader& body) {
  auto kind = NetKind(body.Read<uint8_t>());
  if (kind == NetKind::Refused) {
    m_failure = body.Read<std::string>();
    if (m_record.MayTell()) LogError("The server refuses this client: {}", m_failure);
    return;
  }
  if (kind == NetKind::Welcome && !m_connected) {
    m_connected = Role().clientConnected = true;
    return connected();
  }
  if (!m_connected) throw WireFailure("it hasn't accepted this client yet");
  if (kind == NetKind::Message) return m_handlers.Receive(nullptr, body, logTraffic, m_record);
  if (kind == NetKind::Spawn) return ReceiveSpawn(body);

  auto id = body.Read<SmallNumber>().value;
  NetObject* object = Find(id);
  if (!object) {
    m_objects.erase(id);  // a scene's end may have destroyed the object
    if (m_record.MayTell()) LogInfo("Dropped a message for object {}, which isn't here", id);
    return;
  }
  switch (kind) {
    case NetKind::State: return ReceiveState(*object, body);
    case NetKind::Call: return ReceiveCall(*object, body);
    case NetKind::Ownership: return ReceiveOwnership(*object, body.Read<bool>());
    case NetKind::Despawn: return ReceiveDespawn(*object);
    default: throw WireFailure("its kind " + std::to_string(int(kind)) + " is unknown");
  }
}

void NetClient::ReceiveSpawn(ByteReader& body) {
  auto id = body.Read<SmallNumber>().value;
  auto address = body.Read<std::string>();
  bool isLocal = body.Read<bool>();
  auto position = body.Read<Vec3>();
  auto rotation = body.Read<Quat>();
  if (Find(id)) throw WireFailure("object " + std::to_string(id) + " is here already");

  Ref<NetObject> object;
  uint64_t others = 0;
  auto adopt = [&](NetObject& made) {
    made.m_client = this;
    made.m_isLocal = isLocal;
    made.m_netId = id;
    m_objects[id] = object = &made;
  };
  if (m_shared) {
    if (NetObject* shared = m_shared->Find(id)) adopt(*shared);
  } else {
    auto source = m_templates.find(address);
    if (source == m_templates.end()) throw WireFailure("no template " + address + " is registered");
    auto prepare = [&](Object& copy) {
      NetObject* made = copy.Get<NetObject>();
      if (!made) throw std::logic_error("the template " + address + " has no NetObject");
      others = ReadFullState(*made, body);
      adopt(*made);
    };
    m_world.Instantiate(source->second, nullptr, prepare, Placement::At(position, rotation));
  }
  StartObject(object, others);
}

void NetClient::StartObject(Ref<NetObject> object, uint64_t others) {
  if (object) RaiseChanged(*object, others);
  if (object) object->OnClientStart();
  if (object && object->m_isLocal) object->OnLocalStart();
}

void NetClient::ReceiveState(NetObject& object, ByteReader& body) {
  uint64_t others = m_shared ? body.Read<uint64_t>() : ReadChanges(object, body);
  RaiseChanged(object, others);
}

void NetClient::ReceiveCall(NetObject& object, ByteReader& body) {
  const NetCall& call = ReadCall(object.netClass(), false, body);
  if (!Role().clientActive)
    return LogError("{} {} called on server.", call.kind == NetCallKind::ToAll ? "RPC" : "TargetRPC", call.name);
  if (logTraffic) {
    ByteReader telling = body;
    LogInfo("Client got {} {}: {} {}", object.netClass().name, object.netId(), call.name, call.tell(telling));
  }
  call.run(object, body);
}

void NetClient::ReceiveOwnership(NetObject& object, bool isLocal) {
  if (std::exchange(object.m_isLocal, isLocal) == isLocal || !isLocal) return;
  object.OnLocalStart();
}

void NetClient::ReceiveDespawn(NetObject& object) {
  Ref<NetObject> alive(&object);
  m_objects.erase(object.netId());
  object.StopOnClient();
  if (!m_shared && alive) m_world.Destroy(object.object);
}
