#include "engine/base/Owner.h"

#include "engine/base/Task.h"

namespace {
std::vector<uint32_t>& FreeSlots() {
  static std::vector<uint32_t>& free = *new std::vector<uint32_t>;  // outlives every other static
  return free;
}
}  // namespace

Owner::Owner() {
  auto& free = FreeSlots();
  if (free.empty()) {
    m_key.slot = uint32_t(Key::s_generations.size());
    Key::s_generations.push_back(1);
  } else {
    m_key.slot = free.back();
    free.pop_back();
  }
  m_key.generation = Key::s_generations[m_key.slot];
}

Owner::~Owner() {
  End();
  while (m_tasks) m_tasks->Unbind();
  FreeSlots().push_back(m_key.slot);
}

void Owner::End() {
  if (Ended()) return;
  uint32_t& generation = Key::s_generations[m_key.slot];
  if (++generation == 0) generation = 1;
  StopTasks(false);
}

std::string WithOwner(std::string_view what, const Owner* owner) {
  std::string name = owner ? owner->LogName() : "";
  return std::string(what) + (name.empty() ? "" : " of ") + name;
}

void Owner::StopRoutines() { StopTasks(true); }

void Owner::StopTasks(bool routinesOnly) {
  // Destroying a task's locals may start or end others, so the list is looked at anew after each one.
  for (TaskFrame* frame = m_tasks; frame;) {
    if (frame->ended || (routinesOnly && !frame->routine)) {
      frame = frame->next;
    } else {
      frame->Stop();
      frame = m_tasks;
    }
  }
}
