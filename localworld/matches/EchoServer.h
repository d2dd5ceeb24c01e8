#pragma once
#include <functional>
#include <memory>
#include <string>

/// Sends each datagram back to its sender, so that clients can measure the latency to this region.
class EchoServer {
 public:
  /// `spoil` may change what is sent back. If it makes it empty, nothing is sent. It is called on the server's own thread.
  explicit EchoServer(std::function<void(std::string& echo)> spoil = {});
  ~EchoServer();
  uint16_t port() const;

 private:
  struct State;
  std::unique_ptr<State> m_state;
};
