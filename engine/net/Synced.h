#pragma once
#include <utility>

#include "engine/base/Signal.h"

/// What the library knows of every synchronised variable.
struct SyncedState {
  Signal<> changed;    // on clients: another value came and is stored, like all that came with it
  bool dirty = false;  // set since the last time it was sent

  SyncedState() = default;
  SyncedState(const SyncedState&) = delete;
};

/// A variable of a NetObject that the server sets and all who see the object read. Declared by SYNCED(…).
/// Setting it on a client changes nothing elsewhere.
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
