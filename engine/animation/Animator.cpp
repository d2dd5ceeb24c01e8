/*
 * Drives one run of a machine, which is built when it is first needed. Play and Set hand their
 * wishes to that run, Step moves it on by the time scaled with the speed, and LookForEnd then
 * checks whether the awaited state is over. Hooks may replace the machine during a step, so
 * LookForEnd reads m_run afresh. There is at most one wait at a time, and it has to be closed
 * through FinishAwaited.
 */
#include "engine/animation/Animator.h"

#include "engine/animation/MachineRun.h"
#include "engine/base/Log.h"

Animator::~Animator() = default;

// A later run gets the pose saved from the one before, so it doesn't take what the old machine has
// moved for the object's own state.
MachineRun* Animator::Run() {
  if (!m_run) {
    if (!m_machine && clips.empty()) return nullptr;
    Asset<Machine> machine = m_machine ? m_machine : Machine::Of(clips);
    if (machine->layers.empty() || machine->layers[0].states.empty()) return nullptr;
    m_run = std::make_shared<MachineRun>(*this, std::move(machine), m_pose ? *m_pose : Pose(*object));
  }
  return m_run.get();
}

void Animator::SetMachine(Asset<Machine> machine) {
  m_machine = std::move(machine);
  if (std::shared_ptr<MachineRun> old = std::exchange(m_run, nullptr)) {
    m_pose = old->pose();
    old->Drop();
  }
  FinishAwaited();
}

bool Animator::HasState(std::string_view state, int layer) {
  MachineRun* run = Run();
  return run && size_t(layer) < run->machine().layers.size() && run->machine().layers[size_t(layer)].Find(state) >= 0;
}

void Animator::Play(std::string_view state, int layer, float fromShare) {
  if (HasState(state, layer))
    Play(layer, Run()->machine().layers[size_t(layer)].Find(state), fromShare);
  else
    LogWarning("{} has no state {}", LogName(), state);
}

void Animator::Play(int layer, int state, float fromShare) {
  if (layer == 0) FinishAwaited();
  Run()->Ask(layer, state, fromShare);
}

Task<> Animator::PlayToEnd(std::string state) {
  Play(state);
  if (!IsAwake() || !HasState(state)) return DoneTask();
  m_awaited = Awaited();
  return m_awaited->end.task();
}

// The wait is taken out before it is ended, so a new one that begins in response isn't wiped out.
void Animator::FinishAwaited() {
  if (std::optional<Awaited> awaited = std::exchange(m_awaited, std::nullopt)) awaited->end.Set();
}

void Animator::LookForEnd() {
  if (!m_awaited || !m_run) return;
  const MachineRun::Layer& layer = m_run->layer(0);
  if (layer.asked >= 0) return;  // a hook or a call has asked for a state in this step
  // The first step with no request pending notes the visit. Another number later means that the
  // state was left or begun again.
  if (m_awaited->visit < 0) m_awaited->visit = layer.visits;
  if (m_awaited->visit != layer.visits || layer.clock.share() >= 1) FinishAwaited();
}

void Animator::Set(std::string_view parameter, float value) {
  MachineRun* run = Run();
  if (!run) return;
  int found = run->machine().FindParameter(parameter);
  if (found >= 0)
    run->parameters[size_t(found)] = value;
  else
    LogWarning("{} has no parameter {}", LogName(), parameter);
}

Animator::Now Animator::State(int layer) const {
  if (!m_run || size_t(layer) >= m_run->machine().layers.size() || m_run->layer(layer).state < 0) return {};
  const MachineRun::Layer& now = m_run->layer(layer);
  return {m_run->machine().layers[size_t(layer)].states[size_t(now.state)].name, now.clock.share()};
}

float Animator::Blending(int layer) const {
  return m_run && size_t(layer) < m_run->machine().layers.size() ? m_run->layer(layer).blendLength : 0;
}

void Animator::Step(float seconds) {
  if (MachineRun* run = Run()) run->Step(seconds * speed);
  LookForEnd();
}

// Switching off only the component keeps the run where it is; only an inactive object starts over.
void Animator::OnDisable() {
  Moving::OnDisable();
  if (m_run && !object->IsActive()) m_run->Restart();
  FinishAwaited();
}

void Animator::OnDestroy() {
  if (m_run) m_run->Drop();
}
