#include "engine/net/NetHandlers.h"

#include "engine/base/Failure.h"
#include "engine/base/Log.h"
#include "engine/net/NetProtocol.h"

void NetHandlers::Receive(NetConnection* sender, ByteReader& body, bool log, PeerRecord& peer) {
  auto number = body.Read<SmallNumber>().value;
  if (number >= NetRegistry::Messages().size()) throw WireFailure("there is no message " + std::to_string(number));
  const NetMessage& message = NetRegistry::Messages()[number];
  if (log) {
    ByteReader telling = body;
    LogInfo("Got {} {}", message.name, message.tell(telling));
  }
  auto found = m_handlers.find(message.type);
  if (found == m_handlers.end() || !found->second->listener.Live()) {
    if (peer.MayTell()) LogInfo("Nobody handles a {}", message.name);
    return;
  }
  std::shared_ptr<Entry> handler = found->second;  // kept here, as the handler may replace itself
  handler->run(sender, body);
}

void ReceivePacket(std::span<const uint8_t> packet, const char* sender, PeerRecord& peer, const std::function<bool()>& goOn,
                   const std::function<void(ByteReader&)>& receive) {
  ByteReader messages(packet);
  auto drop = [&](const char* what, const WireFailure& failure) {
    if (!goOn()) return;  // the connection has ended, and `peer` with it
    peer.Bad();
    if (peer.MayTell()) LogWarning("Dropped {} of {}: {}", what, sender, failure.what());
  };
  try {
    while (goOn() && !peer.IsRubbish() && messages.left() > 0) {
      ByteReader message(messages.ReadBytes(messages.Read<SmallNumber>().value));
      try {
        receive(message);
        if (goOn()) peer.Good();
      } catch (const WireFailure& failure) {
        drop("a message", failure);
      } catch (...) {
        if (!goOn() || peer.MayTell()) ReportFailure(std::current_exception(), std::string("A message of ") + sender);
      }
    }
  } catch (const WireFailure& failure) {
    drop("the rest of a packet", failure);
  }
}

const NetCall& ReadCall(const NetClass& netClass, bool command, ByteReader& body) {
  auto number = body.Read<SmallNumber>().value;
  if (number >= netClass.calls.size() || (netClass.calls[number].kind == NetCallKind::Command) != command)
    throw WireFailure(netClass.name + " has no such call " + std::to_string(number));
  return netClass.calls[number];
}
