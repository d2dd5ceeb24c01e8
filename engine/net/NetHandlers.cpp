#include "engine/net/NetHandlers.h"

#include "engine/base/Failure.h"
#include "engine/base/Log.h"
#include "engine/net/NetProtocol.h"

void NetHandlers::Take(NetConnection* sender, ByteReader& body, bool log) {
  auto number = body.Read<SmallNumber>().value;
  if (number >= NetRegistry::Messages().size()) throw WireFailure("there is no message " + std::to_string(number));
  const NetMessage& message = NetRegistry::Messages()[number];
  if (log) {
    ByteReader telling = body;
    LogInfo("Got {} {}", message.name, message.tell(telling));
  }
  auto found = m_handlers.find(message.type);
  if (found == m_handlers.end() || !found->second->listener.Live()) return LogInfo("Nobody handles a {}", message.name);
  std::shared_ptr<Entry> handler = found->second;  // it may replace itself
  handler->run(sender, body);
}

void TakePacket(std::span<const uint8_t> packet, const char* sender, const std::function<bool()>& goOn,
                const std::function<void(ByteReader&)>& take) {
  ByteReader messages(packet);
  try {
    while (goOn() && messages.left() > 0) {
      ByteReader message(messages.Take(messages.Read<SmallNumber>().value));
      try {
        take(message);
      } catch (const WireFailure& failure) {
        LogWarning("Dropped a message of {}: {}", sender, failure.what());
      } catch (...) {
        ReportFailure(std::current_exception(), std::string("A message of ") + sender);
      }
    }
  } catch (const WireFailure& failure) {
    LogWarning("Dropped the rest of a packet of {}: {}", sender, failure.what());
  }
}

const NetCall& ReadCall(const NetClass& netClass, bool command, ByteReader& body) {
  auto number = body.Read<SmallNumber>().value;
  if (number >= netClass.calls.size() || (netClass.calls[number].kind == NetCallKind::Command) != command)
    throw WireFailure(netClass.name + " has no such call " + std::to_string(number));
  return netClass.calls[number];
}
