#pragma once
#include <mutex>

#include "engine/base/Signal.h"
#include "engine/net/ByteWriter.h"

class TcpLine;

/// Has one TCP connection at a time. All signals are raised on the main thread.
class TcpClient : public Owner {
 public:
  Signal<> connected;
  Signal<const Bytes&> received;  // some bytes, which may be a part of a message or several
  Signal<std::string> failed;     // says what went wrong; `disconnected` follows
  Signal<> disconnected;          // raised once for each Connect(), even if that has failed

  TcpClient();
  ~TcpClient() override;

  /// Begins to connect to an address or a name. False if it is connected, or trying to.
  virtual bool Connect(const std::string& host, uint16_t port);
  /// Closes the connection when everything has been sent.
  virtual void Disconnect();
  /// Closes the connection at once. Nothing more arrives, and Connect() can be called again.
  virtual void Close();

  /// Sends bytes, and gives their number, or 0 without a connection. Any thread can call this: the bytes of two calls aren't
  /// mixed.
  virtual size_t Send(Bytes bytes);
  /// When the last bytes arrived, in seconds of the steady clock. 0 if none have. Any thread can call this.
  virtual double LastReceived() const;
  virtual bool IsConnected() const;

  /// Identifies the connection in the log.
  const std::string& sessionId() const { return m_sessionId; }

 private:
  friend class TcpLine;
  std::shared_ptr<TcpLine> Line() const;

  mutable std::mutex m_lock;  // other threads use m_line, too
  std::shared_ptr<TcpLine> m_line;
  std::string m_sessionId;
};
