#pragma once
// For tests: ENet as it is, on sockets and a clock that the test makes up. Hours pass in seconds, and repeat exactly.
#include "engine/net/BadNetwork.h"

/// While one lives, ENet's datagrams travel through it and its clock is `seconds`.
class SimulatedUdp {
 public:
  explicit SimulatedUdp(const BadLine& line);
  ~SimulatedUdp();
  void Advance(double seconds);
  int datagrams() const;
};
