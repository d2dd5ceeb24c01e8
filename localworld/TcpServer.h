#pragma once
#include <functional>
#include <map>

#include "engine/base/Signal.h"
#include "engine/net/ByteWriter.h"

/// A TCP server for clients on this machine. Its thread only reads and writes. Signals are raised on the main thread.
class TcpServer : public Owner {
 public:
  /// Port 0 takes a free one. Throws if the port is taken.
  explicit TcpServer(uint16_t port = 0);
  ~TcpServer() override;
  uint16_t port() const;

  // Each client has a number, which no later one gets.
  Signal<uint64_t> connected;
  Signal<uint64_t, const Bytes&> received;
  Signal<uint64_t> disconnected;

  /// For tests: adds a client without a socket, and returns its number. The test raises the signals itself. `tell` is called with
  /// all that is sent to the client, and with null at the end.
  uint64_t Admit(std::function<void(const Bytes*)> tell);

  void Send(uint64_t client, Bytes bytes);
  /// Ends the connection when everything has been sent.
  void Disconnect(uint64_t client);

 private:
  struct State;
  std::unique_ptr<State> m_state;
  std::map<uint64_t, std::function<void(const Bytes*)>> m_admitted;
};
