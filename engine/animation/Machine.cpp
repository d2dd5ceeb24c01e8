#include "engine/animation/Machine.h"

#include <algorithm>

int MachineLayer::Find(std::string_view state) const {
  auto found = std::ranges::find(states, state, &MachineState::name);
  return found == states.end() ? -1 : int(found - states.begin());
}

int Machine::FindParameter(std::string_view parameter) const {
  auto found = std::ranges::find(parameters, parameter, &Parameter::name);
  return found == parameters.end() ? -1 : int(found - parameters.begin());
}

Asset<Machine> Machine::Of(const std::vector<Asset<Clip>>& clips) {
  auto machine = std::make_shared<Machine>();
  MachineLayer& layer = machine->layers.emplace_back();
  for (const Asset<Clip>& clip : clips) {
    if (!clip) continue;
    MachineState& state = layer.states.emplace_back();
    state.name = state.clipName = clip->name;
    state.clip = clip;
  }
  return Asset<Machine>::Of(std::move(machine));
}
