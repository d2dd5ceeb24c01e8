#pragma once
#include <functional>
#include <memory>
#include <string>

/// Sends every datagram back to its sender: a region's end of the latency probe.
class EchoServer {
 public:
  /// `spoil` may change an echo, or empty it, and then none is sent. It is called on the server's own thread.
  explicit EchoServer(std::function<void(std::string& echo)> spoil = {});
  ~EchoServer();
  uint16_t port() const;

 private:
  struct State;
  std::unique_ptr<State> m_state;
};
