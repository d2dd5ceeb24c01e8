#pragma once
// For tests: lets the real ENet use a simulated network and clock. So hours pass in seconds, and each run is the same.
#include "engine/net/BadNetwork.h"

/// While one lives, it carries all datagrams of ENet, and `seconds` is the time.
class SimulatedUdp {
 public:
  explicit SimulatedUdp(const BadLine& line);
  ~SimulatedUdp();
  void Advance(double seconds);
  int datagrams() const;
};
