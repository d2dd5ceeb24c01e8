#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Random.h"

/// What is wrong with a connection. Times are in seconds, and shares go from 0 to 1.
struct BadLine {
  int seed = 1;       // with the same seed the same happens
  float delay = 0;    // of each message on its way
  float jitter = 0;   // a random part of this is added, so that some datagrams overtake others
  float loss = 0;     // share of datagrams that never arrive
  float doubles = 0;  // share of datagrams that arrive twice
  // These count the server's messages to all clients. What arrives together is one message.
  int silentFrom = 0;  // from this message on nothing arrives; 0 for never
  int cutAt = 0;       // only half of this message arrives, and then the connection breaks; 0 for never
  DESCRIBE(BadLine, Nothing, FIELDS(seed, delay, jitter, loss, doubles, silentFrom, cutAt))
};

/// Decides what happens to each datagram.
class LineLuck {
 public:
  explicit LineLuck(const BadLine& line) : m_line(line), m_random(uint64_t(line.seed)) {}
  /// After how many seconds the next datagram arrives. The list is empty if it gets lost, and has two items if it comes twice.
  std::vector<double> Arrivals();
  double Delay() { return m_line.delay + m_line.jitter * m_random.Float(); }

 private:
  BadLine m_line;
  Random m_random;
};

/// Stands between clients and a server, and behaves like a bad connection. It has a thread of its own.
class BadNetwork {
 public:
  enum class Kind { Datagrams, Connections };
  /// With port 0 it takes any free one.
  BadNetwork(Kind kind, const std::string& serverAddress, uint16_t serverPort, const BadLine& line, uint16_t port = 0);
  ~BadNetwork();
  /// The port on this machine to which clients must connect instead of to the server.
  uint16_t port() const { return m_port; }

 private:
  struct State;
  std::unique_ptr<State> m_state;
  uint16_t m_port;
};
