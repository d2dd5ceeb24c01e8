#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Random.h"

/// What is wrong with a line. Times in seconds, shares from 0 to 1.
struct BadLine {
  int seed = 1;       // the same seed decides alike
  float delay = 0;    // one way
  float jitter = 0;   // up to this much more, so that datagrams overtake each other
  float loss = 0;     // share of datagrams that never arrive
  float doubles = 0;  // share of datagrams that arrive twice
  // Counted over all clients; what arrives together is one message.
  int silentFrom = 0;  // the server's message from which on nothing arrives; 0: never
  int cutAt = 0;       // the server's message of which half arrives before its connection breaks; 0: never
  DESCRIBE(BadLine, Nothing, FIELDS(seed, delay, jitter, loss, doubles, silentFrom, cutAt))
};

/// Decides what happens to each datagram.
class LineLuck {
 public:
  explicit LineLuck(const BadLine& line) : m_line(line), m_random(uint64_t(line.seed)) {}
  /// In how many seconds it arrives: never, once or twice.
  std::vector<double> Arrivals();
  double Delay() { return m_line.delay + m_line.jitter * m_random.Float(); }

 private:
  BadLine m_line;
  Random m_random;
};

/// Stands between clients and a server, and passes on what a bad line would. Has a thread of its own.
class BadNetwork {
 public:
  enum class Kind { Datagrams, Connections };
  /// Port 0 takes any free one.
  BadNetwork(Kind kind, const std::string& serverAddress, uint16_t serverPort, const BadLine& line, uint16_t port = 0);
  ~BadNetwork();
  /// Clients go here, on this machine, instead of to the server.
  uint16_t port() const { return m_port; }

 private:
  struct State;
  std::unique_ptr<State> m_state;
  uint16_t m_port;
};
