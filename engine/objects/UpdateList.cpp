#include "engine/objects/UpdateList.h"

#include <algorithm>

#include "engine/base/Failure.h"
#include "engine/objects/Object.h"

void UpdateList::Add(Component& component) {
  component.*m_place = int(m_components.size());
  m_components.push_back(&component);
  m_changed = true;
}

void UpdateList::Remove(Component& component) {
  int& place = component.*m_place;
  if (place < 0) return;
  m_components[size_t(place)] = nullptr;
  place = -1;
  m_changed = true;
}

void UpdateList::Tidy() {
  std::erase(m_components, nullptr);
  auto before = [](const Component* a, const Component* b) { return a->ComesBefore(*b); };
  if (!std::ranges::is_sorted(m_components, before)) std::ranges::sort(m_components, before);
  for (size_t i = 0; i < m_components.size(); i++) m_components[i]->*m_place = int(i);
  m_changed = false;
}

void UpdateList::Run(float seconds) {
  if (m_changed) Tidy();
  size_t count = m_components.size(), next = 0;
  while (next < count) {
    try {
      while (next < count)
        if (Component* component = m_components[next++]) m_hook(*component, seconds);
    } catch (...) {
      Component* component = m_components[next - 1];
      ReportFailure(std::current_exception(), component ? component->LogName() : "an update");
    }
  }
}
