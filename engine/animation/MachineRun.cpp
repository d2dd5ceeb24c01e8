#include "engine/animation/MachineRun.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/animation/ClipCalls.h"
#include "engine/objects/Listeners.h"
#include "engine/objects/World.h"

MachineRun::MachineRun(Animator& animator, Asset<Machine> machine, Pose pose)
    : m_animator(animator), m_machine(std::move(machine)), m_pose(std::move(pose)), m_layers(m_machine->layers.size()) {
  for (const Machine::Parameter& parameter : m_machine->parameters) parameters.push_back(parameter.value);
  for (size_t i = 0; i < m_layers.size(); i++) m_layers[i].hooks.resize(m_machine->layers[i].states.size());
}

void MachineRun::Step(float seconds) {
  if (m_stepping) return;
  std::shared_ptr<MachineRun> self = shared_from_this();
  m_stepping = m_goesOn = true;
  for (size_t i = 0; i < m_layers.size() && m_goesOn; i++) Advance(i, seconds);
  MakeCalls();
  for (size_t i = 0; i < m_layers.size() && m_goesOn; i++) FollowWay(i);
  if (m_goesOn) Show();
  for (size_t i = 0; i < m_layers.size() && m_goesOn; i++)
    if (!m_layers[i].entered) RunHooks(i, &StateHook::OnFrame);
  m_stepping = false;
}

bool MachineRun::IsStill() const {
  return std::ranges::all_of(m_layers, [](const Layer& layer) { return layer.clock.Over() && layer.blendLength <= 0; });
}

void MachineRun::Show() {
  if (std::exchange(m_still, IsStill()) && m_still) return;
  Mix(m_layers.size(), m_values);
  for (size_t i = 0; i < m_values.size(); i++) m_pose.Show(int(i), m_values[i]);  // this may switch objects on and off
}

void MachineRun::Advance(size_t index, float seconds) {
  Layer& layer = m_layers[index];
  layer.entered = false;
  if (layer.asked >= 0) return Change(index, std::exchange(layer.asked, -1), layer.askedFrom, 0);
  if (layer.state < 0) return Change(index, 0, 0, 0);
  const MachineState& state = StateOf(index);
  if (state.timeParameter >= 0) {
    layer.clock.Start(layer.clip.Get(), false, Clamp01(parameters[size_t(state.timeParameter)]));
  } else {
    float speed = state.speedParameter >= 0 ? state.speed * parameters[size_t(state.speedParameter)] : state.speed;
    layer.clock.Advance(seconds * speed, m_calls);
  }
  layer.blendTime += seconds;
  if (layer.blendTime >= layer.blendLength) layer.blendLength = 0;
}

void MachineRun::MakeCalls() {
  for (const ClipCall& call : std::exchange(m_calls, {}))
    if (m_goesOn) MakeCall(*m_animator.object, call);
}

bool MachineRun::IsOpen(const MachineWay& way, const Layer& layer) const {
  for (const MachineWay::Condition& condition : way.conditions)
    if ((parameters[size_t(condition.parameter)] != 0) != condition.value) return false;
  return layer.clock.share() >= way.at;
}

void MachineRun::FollowWay(size_t index) {
  Layer& layer = m_layers[index];
  if (layer.entered) return;
  for (const MachineWay& way : StateOf(index).ways)
    if (IsOpen(way, layer)) return Change(index, way.target, 0, way.blend);
  for (const MachineWay& way : m_machine->layers[index].anywhere)
    if (way.target != layer.state && IsOpen(way, layer)) return Change(index, way.target, 0, way.blend);
}

void MachineRun::Change(size_t index, int state, float from, float blend) {
  Layer& layer = m_layers[index];
  if (layer.state >= 0) RunHooks(index, &StateHook::OnExit);
  if (!m_goesOn) return;
  const MachineState& next = m_machine->layers[index].states[size_t(state)];
  Asset<Clip> clip = FindClip(m_animator.clips, next.clipName);
  if (!clip) clip = next.clip;
  std::vector<int> slots = clip ? m_pose.Bind(*clip) : std::vector<int>();
  BeginBlend(index, layer.state >= 0 ? blend : 0);
  layer.clip = std::move(clip);
  layer.slots = std::move(slots);
  layer.clock.Start(layer.clip.Get(), layer.clip && layer.clip->loop, from);
  layer.state = state;
  layer.visits++;
  layer.entered = true;
  AddHooks(index);
  if (m_goesOn) RunHooks(index, &StateHook::OnEnter);
}

void MachineRun::BeginBlend(size_t index, float seconds) {
  Layer& layer = m_layers[index];
  if (seconds > 0) {
    std::vector<Vec4> now;
    Mix(index + 1, now);
    std::vector<bool> moved = layer.blendLength > 0 ? layer.moved : std::vector<bool>();
    moved.resize(now.size(), index == 0);  // in the first layer, what no clip moves goes back to how it was at the beginning
    for (int slot : layer.slots) moved[size_t(slot)] = true;
    layer.from = std::move(now);
    layer.moved = std::move(moved);
  }
  layer.blendLength = seconds;
  layer.blendTime = 0;
}

void MachineRun::AddHooks(size_t index) {
  auto& hooks = m_layers[index].hooks[size_t(m_layers[index].state)];
  if (!hooks.empty()) return;
  for (const MachineHook& hook : StateOf(index).hooks) {
    Component& added = m_animator.object->AddComponent(*hook.info, [&](Component& component) {
      for (const Setter& set : hook.members) set(component, BuiltObjects{nullptr});
    });
    hooks.push_back(static_cast<StateHook*>(&added));
  }
}

void MachineRun::RunHooks(size_t index, void (StateHook::*hook)(Animator&)) {
  for (const Ref<StateHook>& called : std::vector(m_layers[index].hooks[size_t(m_layers[index].state)])) {
    StateHook* alive = called.Get();
    if (!alive) continue;
    try {
      (alive->*hook)(m_animator);
    } catch (...) {
      ReportFailure(std::current_exception(), alive->LogName());
    }
    if (!m_goesOn) return;
  }
}

void MachineRun::Mix(size_t layers, std::vector<Vec4>& values) const {
  m_pose.CopyRest(values);
  for (size_t i = 0; i < layers; i++) {
    const Layer& layer = m_layers[i];
    for (size_t track = 0; track < layer.slots.size(); track++)
      values[size_t(layer.slots[track])] = layer.clip->tracks[track].At(layer.clock.time());
    if (layer.blendLength <= 0) continue;
    float share = layer.blendTime / layer.blendLength;
    std::vector<bool> moved = layer.moved;
    for (int slot : layer.slots)
      if (size_t(slot) < moved.size()) moved[size_t(slot)] = true;
    for (size_t slot = 0; slot < moved.size(); slot++)
      if (moved[slot]) values[slot] = m_pose.Mix(int(slot), layer.from[slot], values[slot], share);
  }
}

void MachineRun::Ask(int layer, int state, float from) {
  m_layers[size_t(layer)].asked = state;
  m_layers[size_t(layer)].askedFrom = from;
}

void MachineRun::Restart() {
  m_goesOn = false;
  for (Layer& layer : m_layers) {
    layer.state = layer.asked = -1;
    layer.slots.clear();
    layer.blendLength = 0;
  }
}

void MachineRun::Drop() {
  m_goesOn = false;
  if (std::exchange(m_dropped, true) || m_animator.object->IsEnding()) return;
  for (Layer& layer : m_layers)
    for (auto& hooks : layer.hooks)
      for (const Ref<StateHook>& hook : hooks) m_animator.world().Destroy(hook);
}
