#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>

/// Another process, or the other end of a line within this one. 0 is nobody.
using PeerId = uint32_t;

struct TransportEvent {
  enum Kind { Connected, Received, Disconnected } kind = Connected;
  PeerId peer = 0;
  std::span<const uint8_t> packet = {};  // valid until the next call of the transport
};

struct LineStatistics {
  int roundTrip = 0;  // milliseconds
  uint64_t bytesSent = 0;
  uint64_t bytesReceived = 0;
};

/// Carries whole packets between processes: each once, in their sending order. Main thread only; moves when it is asked.
class Transport {
 public:
  virtual ~Transport() = default;

  /// As a server, on this machine. Port 0 takes any free one; false when it is taken.
  virtual bool Listen(uint16_t port) = 0;
  virtual uint16_t port() const = 0;
  /// As a client, to an address (no name). `Connected` follows, or `Disconnected` when nobody answers.
  virtual bool Connect(const std::string& address, uint16_t port) = 0;

  virtual void Send(PeerId peer, std::span<const uint8_t> packet) = 0;
  /// Ends the line when all that was sent has arrived; `Disconnected` follows on both sides.
  virtual void Disconnect(PeerId peer) = 0;
  /// Sends what waits and gives the next thing that happened; false when that was all.
  virtual bool Next(TransportEvent& event) = 0;
  /// Sends what waits, without taking in anything.
  virtual void Flush() = 0;

  virtual std::string AddressOf(PeerId peer) const = 0;
  virtual LineStatistics Statistics(PeerId peer) const = 0;
};

/// Reliable UDP.
std::unique_ptr<Transport> MakeUdpTransport();
/// Within this process, by port, `delay` seconds of real frame time (Time().real) each way.
std::unique_ptr<Transport> MakeMemoryTransport(double delay = 0);
