#include "engine/base/Signal.h"

#include "engine/base/Failure.h"

void SignalBase::Disconnect(const Owner* owner) {
  if (!m_state) return;
  for (auto& entry : m_state->entries)
    if (entry->owner == owner->key()) entry->removed = true;
  if (m_state->raising == 0) m_state->Sweep();
}

void SignalBase::DisconnectAll() {
  if (!m_state) return;
  for (auto& entry : m_state->entries)
    if (!entry->stored) entry->removed = true;
  if (m_state->raising == 0) m_state->Sweep();
}

std::vector<Listener*> SignalBase::Listeners() const {
  std::vector<Listener*> living;
  if (m_state)
    for (auto& entry : m_state->entries)
      if (!entry->removed && entry->owner.Live()) living.push_back(entry.get());
  return living;
}

SignalBase::Entry::~Entry() = default;

void SignalBase::Entry::ReportFailure() const {
  ::ReportFailure(std::current_exception(), WithOwner("a listener", owner.Live() ? target : nullptr));
}

void SignalBase::State::Sweep() {
  std::erase_if(entries, [](auto& entry) { return entry->removed || !entry->owner.Live(); });
  sweepAt = 2 * entries.size() + 8;
}

void SignalBase::Add(const Owner* owner, std::unique_ptr<Entry> entry, bool stored) {
  if (!m_state) m_state = std::make_shared<State>();
  if (m_state->raising == 0 && m_state->entries.size() >= m_state->sweepAt) m_state->Sweep();
  entry->owner = owner->key();
  entry->target = owner;
  entry->stored = stored;
  auto& entries = m_state->entries;
  auto place = entries.end();
  if (stored && m_state->raising == 0)
    while (place != entries.begin() && !(*std::prev(place))->stored) --place;
  entries.insert(place, std::move(entry));
}
