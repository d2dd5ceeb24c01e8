#include "engine/base/Simulation.h"

namespace {
std::function<void(Simulation::Job)>& Running() {
  static std::function<void(Simulation::Job)> run;
  return run;
}
}  // namespace

Simulation::Simulation(std::function<void(Job)> run) { Running() = std::move(run); }
Simulation::~Simulation() { Running() = {}; }
bool Simulation::IsOn() { return bool(Running()); }
bool Simulation::Run(Job& job) {
  if (IsOn()) Running()(std::move(job));
  return IsOn();
}
