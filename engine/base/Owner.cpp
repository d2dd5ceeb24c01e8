#include "engine/base/Owner.h"

#include "engine/base/Task.h"

namespace {
// These two are never destroyed, as static owners may end after everything else.
std::vector<uint32_t>& FreeSlots() {
  static std::vector<uint32_t>& free = *new std::vector<uint32_t>;
  return free;
}
std::vector<uint32_t>& Generations() {
  static std::vector<uint32_t>& generations = *new std::vector<uint32_t>;
  return generations;
}
}  // namespace

const uint32_t* Key::s_generations = nullptr;  // not read until there is an owner

const char* UsedAfterEnd::what() const noexcept {
  return wasSet ? "used after its end" : "a reference is used that nobody has set: neither its template nor an injector";
}

Owner::Owner() {
  auto& free = FreeSlots();
  if (free.empty()) {
    m_key.slot = uint32_t(Generations().size());
    Generations().push_back(1);
    Key::s_generations = Generations().data();
  } else {
    m_key.slot = free.back();
    free.pop_back();
  }
  m_key.generation = Generations()[m_key.slot];
}

Owner::~Owner() {
  End();
  while (m_tasks) m_tasks->Unbind();
  FreeSlots().push_back(m_key.slot);
}

void Owner::End() {
  if (Ended()) return;
  uint32_t& generation = Generations()[m_key.slot];
  if (++generation == 0) generation = 1;
  StopTasks(false);
}

std::string WithOwner(std::string_view what, const Owner* owner) {
  std::string name = owner ? owner->LogName() : "";
  return std::string(what) + (name.empty() ? "" : " of ") + name;
}

void Owner::StopRoutines() { StopTasks(true); }

void Owner::StopTasks(bool routinesOnly) {
  // Ending a task may start or end others, so it begins again after each one.
  for (TaskFrame* frame = m_tasks; frame;) {
    if (frame->ended || (routinesOnly && !frame->routine)) {
      frame = frame->next;
    } else {
      frame->Stop();
      frame = m_tasks;
    }
  }
}
