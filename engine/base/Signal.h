#pragma once
#include <functional>
#include <memory>
#include <type_traits>
#include <vector>

#include "engine/base/Failure.h"
#include "engine/base/Owner.h"

/// One listener, as Listeners() shows it: it can be silenced and restored.
struct Listener {
  Key owner;
  bool on = true;
  bool stored = false;   // came with a template: called first, survives DisconnectAll()
  bool removed = false;  // skipped by raises under way, then dropped
};

/// Calls its listeners in the order of connecting, on the main thread. One that is removed or whose owner ends
/// during a raise isn't called any more, one that is added isn't called yet; a listener's failure is logged.
template <class... Args> class Signal {
 public:
  using Function = std::function<void(Args...)>;

  Signal() = default;
  Signal(const Signal&) = delete;
  Signal& operator=(const Signal&) = delete;

  /// The function takes the signal's values or nothing. Connecting twice calls twice.
  template <class F> void Connect(const Owner* owner, F&& function) { Add(owner, Wrap(std::forward<F>(function)), false); }
  template <class F> void Connect(const Owner& owner, F&& function) { Connect(&owner, std::forward<F>(function)); }
  template <class C> void Connect(C* owner, void (C::*operation)(Args...)) {
    Add(
        owner, [owner, operation](Args... args) { (owner->*operation)(args...); }, false);
  }
  /// For the template loader: a listener that belongs to the content.
  void ConnectStored(const Owner* owner, Function function) { Add(owner, std::move(function), true); }

  /// Ends all of that owner's listeners.
  void Disconnect(const Owner* owner) {
    RemoveIf([&](const Entry& entry) { return entry.owner == owner->key(); });
  }
  void Disconnect(const Owner& owner) { Disconnect(&owner); }
  /// Ends all but the stored listeners.
  void DisconnectAll() {
    RemoveIf([](const Entry& entry) { return !entry.stored; });
  }

  void operator()(Args... args) const {
    if (!m_state) return;
    std::shared_ptr<State> state = m_state;  // a listener may destroy the signal
    size_t count = state->entries.size();
    state->raising++;
    for (size_t i = 0; i < count; i++) {
      Entry& entry = *state->entries[i];
      if (entry.removed || !entry.on || !entry.owner.Live()) continue;
      try {
        entry.function(args...);
      } catch (...) {
        ReportFailure(std::current_exception(), WithOwner("a listener", entry.owner.Live() ? entry.target : nullptr));
      }
    }
    if (--state->raising == 0) state->Sweep();
  }

  /// The living listeners, in the order in which they are called.
  std::vector<Listener*> Listeners() const {
    std::vector<Listener*> living;
    if (m_state)
      for (auto& entry : m_state->entries)
        if (!entry->removed && entry->owner.Live()) living.push_back(entry.get());
    return living;
  }

 private:
  struct Entry : Listener {
    const Owner* target;  // while it lives
    Function function;
  };
  struct State {
    std::vector<std::unique_ptr<Entry>> entries;
    int raising = 0;
    size_t sweepAt = 8;
    void Sweep() {
      std::erase_if(entries, [](auto& entry) { return entry->removed || !entry->owner.Live(); });
      sweepAt = 2 * entries.size() + 8;
    }
  };

  template <class F> static Function Wrap(F&& function) {
    if constexpr (std::is_invocable_v<F&, Args...>)
      return std::forward<F>(function);
    else
      return [f = std::forward<F>(function)](Args...) mutable { f(); };
  }
  void Add(const Owner* owner, Function function, bool stored) {
    if (!m_state) m_state = std::make_shared<State>();
    if (m_state->raising == 0 && m_state->entries.size() >= m_state->sweepAt) m_state->Sweep();
    auto entry = std::make_unique<Entry>();
    entry->owner = owner->key();
    entry->target = owner;
    entry->stored = stored;
    entry->function = std::move(function);
    auto& entries = m_state->entries;
    auto place = entries.end();
    if (stored && m_state->raising == 0)
      while (place != entries.begin() && !(*std::prev(place))->stored) --place;
    entries.insert(place, std::move(entry));
  }
  template <class P> void RemoveIf(P&& matches) {
    if (!m_state) return;
    for (auto& entry : m_state->entries)
      if (matches(*entry)) entry->removed = true;
    if (m_state->raising == 0) m_state->Sweep();
  }

  std::shared_ptr<State> m_state;
};

template <class T> inline constexpr bool isSignal = false;
template <class... A> inline constexpr bool isSignal<Signal<A...>> = true;
