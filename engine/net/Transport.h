#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>

/// Identifies who is at the other end of a connection. 0 is nobody.
using PeerId = uint32_t;

struct TransportEvent {
  enum Kind { Connected, Received, Disconnected } kind = Connected;
  PeerId peer = 0;
  std::span<const uint8_t> packet = {};  // valid until the transport is called again
};

struct LineStatistics {
  int roundTrip = 0;  // milliseconds
  uint64_t bytesSent = 0;
  uint64_t bytesReceived = 0;
};

/// Sends packets between processes. Each arrives once, complete and in its order. It does something only while one of its
/// functions runs. Only for the main thread.
class Transport {
 public:
  virtual ~Transport() = default;

  /// Becomes a server. With port 0 it takes any free one. False if the port is taken.
  virtual bool Listen(uint16_t port) = 0;
  virtual uint16_t port() const = 0;
  /// Becomes a client of the server with this address, which can't be a name. `Connected` follows, or `Disconnected` if nobody
  /// answers.
  virtual bool Connect(const std::string& address, uint16_t port) = 0;

  virtual void Send(PeerId peer, std::span<const uint8_t> packet) = 0;
  /// Ends a connection when all packets have arrived. `Disconnected` follows on both sides.
  virtual void Disconnect(PeerId peer) = 0;
  /// Sends waiting packets, and gives the next event. False if there is none.
  virtual bool Next(TransportEvent& event) = 0;
  /// Sends waiting packets, but gives no event.
  virtual void Flush() = 0;

  virtual std::string AddressOf(PeerId peer) const = 0;
  virtual LineStatistics Statistics(PeerId peer) const = 0;
};

/// Reliable UDP.
std::unique_ptr<Transport> MakeUdpTransport();
/// Connects clients and servers in the same process. Each packet takes `delay` seconds of Time().real.
std::unique_ptr<Transport> MakeMemoryTransport(double delay = 0);
