#pragma once
#include <functional>

/// For tests of the whole system, so that each run is the same: while one lives, this process has a single thread, and time
/// passes only in frames. Jobs for other threads are given to `run`, which decides when to call them.
class Simulation {
 public:
  using Job = std::function<void()>;
  explicit Simulation(std::function<void(Job)> run);
  ~Simulation();
  /// Gives a job to the simulation. False if there is none, as in players' clients.
  static bool Run(Job& job);
  static bool IsOn();
};
