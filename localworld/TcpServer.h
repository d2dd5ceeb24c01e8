#pragma once
#include <functional>
#include <map>

#include "engine/base/Signal.h"
#include "engine/net/ByteWriter.h"

/// Streams of bytes to and from clients on this machine. Its thread only reads and writes; signals come on the main thread.
class TcpServer : public Owner {
 public:
  /// Port 0 takes a free one. Throws when it can't listen there.
  explicit TcpServer(uint16_t port = 0);
  ~TcpServer() override;
  uint16_t port() const;

  // Each client has a number, which never comes again.
  Signal<uint64_t> connected;
  Signal<uint64_t, const Bytes&> received;
  Signal<uint64_t> disconnected;

  /// For tests: a client without a socket, which raises the signals itself. Gives its number; `tell` gets what is sent to it, and
  /// none at the end.
  uint64_t Admit(std::function<void(const Bytes*)> tell);

  void Send(uint64_t client, Bytes bytes);
  /// When all that was sent has gone out.
  void Disconnect(uint64_t client);

 private:
  struct State;
  std::unique_ptr<State> m_state;
  std::map<uint64_t, std::function<void(const Bytes*)>> m_admitted;
};
