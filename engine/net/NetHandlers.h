#pragma once
#include <memory>
#include <unordered_map>

#include "engine/base/Owner.h"
#include "engine/net/NetClass.h"

class NetConnection;

/// Counts how one peer behaves, so that a broken or hostile one can fill neither the log nor our time.
class PeerRecord {
 public:
  void Good() { m_good++; }
  void Bad() { m_bad++; }
  /// It sends mostly rubbish: not worth listening to any more.
  bool IsRubbish() const { return m_bad > 100 && m_bad > m_good; }
  /// Whether the log may have one more line about it; counts that line.
  bool MayTell() { return m_told < 20 && ++m_told > 0; }

 private:
  int64_t m_good = 0, m_bad = 0;
  int m_told = 0;
};

/// Who handles which message on one side.
class NetHandlers {
 public:
  using Handler = std::function<void(NetConnection* sender, ByteReader& body)>;

  /// Replaces the one before; lives as long as the listener.
  void Set(std::type_index message, const Owner& listener, Handler handler) {
    m_handlers[message] = std::make_shared<Entry>(Entry{listener.key(), std::move(handler)});
  }
  void Remove(std::type_index message) { m_handlers.erase(message); }
  /// Reads which message it is, and calls its handler. `log`: writes the message into the log.
  void Receive(NetConnection* sender, ByteReader& body, bool log, PeerRecord& peer);

 private:
  struct Entry {
    Key listener;
    Handler run;
  };
  std::unordered_map<std::type_index, std::shared_ptr<Entry>> m_handlers;
};

/// Hands a packet's messages to `take` for as long as `goOn` gives true. A message that fails doesn't harm the others.
void ReceivePacket(std::span<const uint8_t> packet, const char* sender, PeerRecord& peer, const std::function<bool()>& goOn,
                   const std::function<void(ByteReader& message)>& receive);

/// Reads which call of the object it is; throws when its class has none of that number and kind.
const NetCall& ReadCall(const NetClass& netClass, bool command, ByteReader& body);
