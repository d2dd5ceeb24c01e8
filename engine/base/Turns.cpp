#include "engine/base/Turns.h"

void Turns::Turn::State::PassOn(const std::shared_ptr<State>& turns) {
  while (!turns->queue.empty()) {
    auto next = turns->queue.front().lock();
    turns->queue.pop_front();
    if (!next) continue;  // whoever has asked for it is gone
    next->value.emplace(new Turn(turns));
    next->Finish();
    return;
  }
  turns->taken = false;
}

Task<std::shared_ptr<Turns::Turn>> Turns::Wait() {
  auto state = std::make_shared<TaskResult<std::shared_ptr<Turn>>>();
  if (m_state->taken) {
    m_state->queue.push_back(state);
  } else {
    m_state->taken = true;
    state->value.emplace(new Turn(m_state));
    state->done = true;
  }
  return Task<std::shared_ptr<Turn>>(std::move(state));
}
