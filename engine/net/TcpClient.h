#pragma once
#include <mutex>

#include "engine/base/Signal.h"
#include "engine/net/ByteWriter.h"

class TcpLine;

/// A TCP connection, one at a time. All signals come on the main thread; after its end none comes.
class TcpClient : public Owner {
 public:
  Signal<> connected;
  Signal<const Bytes&> received;  // whatever arrived together; frames are the caller's business
  Signal<std::string> failed;     // what went wrong; `disconnected` follows
  Signal<> disconnected;          // exactly once for each attempt, also for one that failed

  TcpClient();
  ~TcpClient() override;

  /// Starts connecting to an address or a name; false while there is a connection or an attempt.
  virtual bool Connect(const std::string& host, uint16_t port);
  /// Closes when all that was sent has gone out.
  virtual void Disconnect();
  /// Closes at once. Nothing more arrives, and Connect() may be called again right away.
  virtual void Close();

  /// From any thread; what one call sends stays together. Gives the number of bytes taken: 0 without a connection.
  virtual size_t Send(Bytes bytes);
  /// Seconds of the steady clock when bytes last arrived, 0 before that. From any thread, never late.
  virtual double LastReceived() const;
  virtual bool IsConnected() const;

  /// Names the attempt in log lines, like the peer's address.
  const std::string& sessionId() const { return m_sessionId; }
  const std::string& peer() const { return m_peer; }

 private:
  friend class TcpLine;
  std::shared_ptr<TcpLine> Line() const;

  mutable std::mutex m_lock;  // other threads ask for the line too
  std::shared_ptr<TcpLine> m_line;
  std::string m_sessionId;
  std::string m_peer;
};
