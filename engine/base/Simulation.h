#pragma once
#include <functional>

/// For tests of the whole system: while one lives, this process has one thread and no clock but the frame's, so that a run
/// repeats. Threads' jobs come to `run`, which calls them on the main thread when it likes; what they do at intervals, they do in
/// frames.
class Simulation {
 public:
  using Job = std::function<void()>;
  explicit Simulation(std::function<void(Job)> run);
  ~Simulation();
  /// Gives the job away; false in a real program.
  static bool Run(Job& job);
  static bool IsOn();
};
