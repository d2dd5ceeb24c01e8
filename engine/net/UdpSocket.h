#pragma once
#include <chrono>
#include <memory>

#include "engine/net/ByteWriter.h"

/// Sends datagrams to one address, and receives only those that come from there. It blocks, so use it only on other threads.
class UdpSocket {
 public:
  /// Resolve() gives the address of a name.
  UdpSocket(const std::string& address, uint16_t port);
  ~UdpSocket();

  void Send(std::span<const uint8_t> datagram);
  /// Waits for the next datagram. Nothing if none comes in time.
  std::optional<Bytes> Receive(std::chrono::milliseconds limit);

 private:
  struct State;
  std::unique_ptr<State> m_state;
};
