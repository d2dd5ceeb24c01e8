#pragma once
#include <utility>

#include "engine/base/Signal.h"

/// What all synchronised variables have in common.
struct SyncedState {
  Signal<> changed;    // on clients: it has a new value, and so have all others that came with it
  bool dirty = false;  // it has been set, and not been sent since

  SyncedState() = default;
  SyncedState(const SyncedState&) = delete;
};

/// A variable of a NetObject, listed in SYNCED(…). When the server sets it, all clients that see the object get the new value. A
/// client that sets it changes only its own copy.
template <class T> class Synced : public SyncedState {
 public:
  using Value = T;
  Synced() = default;
  Synced(T value) : m_value(std::move(value)) {}
  Synced& operator=(T value) {
    if (m_value == value) return *this;
    m_value = std::move(value);
    dirty = true;
    return *this;
  }
  operator const T&() const { return m_value; }
  const T& Get() const { return m_value; }

 private:
  T m_value{};
};
