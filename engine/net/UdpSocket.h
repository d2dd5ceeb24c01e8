#pragma once
#include <chrono>
#include <memory>

#include "engine/net/ByteWriter.h"

/// Datagrams to and from one peer; what others send is ignored. Blocks and throws: for jobs on worker threads.
class UdpSocket {
 public:
  /// An IPv4 or IPv6 address, as Resolve() gives it.
  UdpSocket(const std::string& address, uint16_t port);
  ~UdpSocket();

  void Send(std::span<const uint8_t> datagram);
  /// The next datagram, or none when the time is over.
  std::optional<Bytes> Receive(std::chrono::milliseconds limit);

 private:
  struct State;
  std::unique_ptr<State> m_state;
};
