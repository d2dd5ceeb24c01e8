#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/net/NetServer.h"

void NetServer::Receive() {
  TransportEvent event;
  for (size_t i = 0; i < m_transports.size(); i++) {
    Transport* transport = m_transports[i].get();
    while (i < m_transports.size() && m_transports[i].get() == transport && transport->Next(event)) {
      Owned<NetConnection>& client = m_connections[{transport, event.peer}];
      if (!client) {
        client = Make<NetConnection>();
        client->m_transport = transport;
        client->m_peer = event.peer;
        client->m_begin = Time().real;
      }
      Ref<NetConnection> alive = client;
      if (event.kind == TransportEvent::Received && !client->m_record.IsRubbish()) {
        ReceivePacket(
            event.packet, "a client", client->m_record, [&] { return bool(alive); },
            [&](ByteReader& message) { Receive(*alive, message); });
        if (alive && alive->m_record.IsRubbish()) {
          LogWarning("A client sends mostly rubbish and is dropped");
          alive->Disconnect();
        }
      }
      if (event.kind == TransportEvent::Disconnected) Finish(*client);
    }
  }
  constexpr double patience = 10;  // seconds; a client that says nothing until then is disconnected, as there are few places
  for (auto& [key, client] : m_connections)
    if (!client->m_accepted && Time().real - client->m_begin > patience) client->Disconnect();
}

void NetServer::Receive(NetConnection& client, ByteReader& body) {
  auto kind = NetKind(body.Read<uint8_t>());
  if (kind == NetKind::Hello && !client.m_accepted) return ReceiveHello(client, body);
  if (!client.m_accepted) throw WireFailure("it hasn't said hello");
  switch (kind) {
    case NetKind::Ready: return ReceiveReady(client);
    case NetKind::Message: return m_handlers.Receive(&client, body, logTraffic, client.m_record);
    case NetKind::Command: return ReceiveCommand(client, body);
    default: throw WireFailure("its kind " + std::to_string(int(kind)) + " is not for servers");
  }
}

void NetServer::ReceiveHello(NetConnection& client, ByteReader& body) {
  auto protocol = body.Read<uint32_t>();
  auto version = body.Read<uint32_t>();
  if (protocol == netProtocol && version == NetRegistry::Version()) {
    client.m_accepted = true;
    client.Enqueue(NetMessageBytes(NetKind::Welcome));
    return connected(client);
  }
  std::string reason =
      fmt::format("it speaks version {}.{:08x} and the server {}.{:08x}", protocol, version, netProtocol, NetRegistry::Version());
  if (client.m_record.MayTell()) LogWarning("Refused a client: {}", reason);
  client.Enqueue(NetMessageBytes(NetKind::Refused, reason));
  client.Disconnect();
}

void NetServer::ReceiveReady(NetConnection& client) {
  if (std::exchange(client.m_ready, true)) return;
  for (auto& [id, spawned] : m_objects)
    if (spawned.object && Sees(client, *spawned.object)) Show(*spawned.object, client);
  ready(client);
}

void NetServer::ReceiveCommand(NetConnection& client, ByteReader& body) {
  auto id = body.Read<SmallNumber>().value;
  NetObject* object = Find(id);
  if (!object) {
    if (client.m_record.MayTell()) LogInfo("Dropped a command for object {}, which isn't here", id);
    return;
  }
  const NetCall& call = ReadCall(object->netClass(), true, body);
  if (object->owner() != &client) throw WireFailure(call.name + " is the owner's to call");
  if (logTraffic) {
    ByteReader telling = body;
    LogInfo("Server got {} {}: {} {}", object->netClass().name, id, call.name, call.tell(telling));
  }
  call.run(*object, body);
}
