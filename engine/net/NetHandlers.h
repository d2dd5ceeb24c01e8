#pragma once
#include <memory>
#include <unordered_map>

#include "engine/base/Owner.h"
#include "engine/net/NetClass.h"

class NetConnection;

/// Remembers how the other side behaves, so that one that is broken or hostile costs neither much time nor a full log.
class PeerRecord {
 public:
  void Good() { m_good++; }
  void Bad() { m_bad++; }
  /// Whether it has sent so many wrong messages that the connection should end.
  bool IsRubbish() const { return m_bad > 100 && m_bad > m_good; }
  /// Call this before each log line about it. False if there have been enough.
  bool MayTell() { return m_told < 20 && ++m_told > 0; }

 private:
  int64_t m_good = 0, m_bad = 0;
  int m_told = 0;
};

/// Knows who handles which message.
class NetHandlers {
 public:
  using Handler = std::function<void(NetConnection* sender, ByteReader& body)>;

  /// Sets the handler of a message, until another one is set or the listener ends.
  void Set(std::type_index message, const Owner& listener, Handler handler) {
    m_handlers[message] = std::make_shared<Entry>(Entry{listener.key(), std::move(handler)});
  }
  void Remove(std::type_index message) { m_handlers.erase(message); }
  /// Reads which message it is, and calls its handler. With `log` it also writes the message into the log.
  void Receive(NetConnection* sender, ByteReader& body, bool log, PeerRecord& peer);

 private:
  struct Entry {
    Key listener;
    Handler run;
  };
  std::unordered_map<std::type_index, std::shared_ptr<Entry>> m_handlers;
};

/// Calls `receive` for each message of a packet as long as `goOn` gives true. If one can't be read, the others still can.
void ReceivePacket(std::span<const uint8_t> packet, const char* sender, PeerRecord& peer, const std::function<bool()>& goOn,
                   const std::function<void(ByteReader& message)>& receive);

/// Reads which operation is called. Throws if the class has none with this number, or if it isn't for this side.
const NetCall& ReadCall(const NetClass& netClass, bool command, ByteReader& body);
