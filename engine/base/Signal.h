#pragma once
#include <functional>
#include <memory>
#include <type_traits>
#include <vector>

#include "engine/base/Owner.h"

/// A listener of a signal. It can be switched off and on.
struct Listener {
  Key owner;
  bool on = true;
  bool stored = false;   // it stands in a template: it is called first, and DisconnectAll() keeps it
  bool removed = false;  // it isn't called any more, and will be deleted
};

/// What all signals have in common, whatever their values are. It is compiled once instead of for each kind of signal.
class SignalBase {
 public:
  SignalBase() = default;
  SignalBase(const SignalBase&) = delete;
  SignalBase& operator=(const SignalBase&) = delete;

  /// Removes all listeners of that owner.
  void Disconnect(const Owner* owner);
  void Disconnect(const Owner& owner) { Disconnect(&owner); }
  /// Removes all listeners but those of templates.
  void DisconnectAll();
  /// The living listeners, in the order in which they are called.
  std::vector<Listener*> Listeners() const;

 protected:
  struct Entry : Listener {
    const Owner* target = nullptr;  // valid as long as it hasn't ended
    virtual ~Entry();
    bool IsCalled() const { return !removed && on && owner.Live(); }
    /// Logs the exception that is being handled.
    void ReportFailure() const;
  };
  struct State {
    std::vector<std::unique_ptr<Entry>> entries;
    int raising = 0;
    size_t sweepAt = 8;
    void Sweep();
  };
  ~SignalBase() = default;
  void Add(const Owner* owner, std::unique_ptr<Entry> entry, bool stored);

  std::shared_ptr<State> m_state;
};

/// Calls its listeners on the main thread, in the order in which they were connected. If listeners come or go in the meantime,
/// those that have gone aren't called any more, and new ones not yet. If one throws, this is logged, and the others are called.
template <class... Args> class Signal : public SignalBase {
 public:
  using Function = std::function<void(Args...)>;

  /// The function takes the signal's values or nothing. If it is connected twice, it is called twice.
  template <class F> void Connect(const Owner* owner, F&& function) { Add(owner, Wrap(std::forward<F>(function)), false); }
  template <class F> void Connect(const Owner& owner, F&& function) { Connect(&owner, std::forward<F>(function)); }
  template <class C> void Connect(C* owner, void (C::*operation)(Args...)) {
    Add(
        owner, [owner, operation](Args... args) { (owner->*operation)(args...); }, false);
  }
  /// Only for listeners that stand in a template.
  void ConnectStored(const Owner* owner, Function function) { Add(owner, std::move(function), true); }

  void operator()(Args... args) const {
    if (!m_state) return;
    std::shared_ptr<State> state = m_state;  // a listener may destroy the signal
    size_t count = state->entries.size();
    state->raising++;
    for (size_t i = 0; i < count; i++) {
      Entry& entry = *state->entries[i];
      if (!entry.IsCalled()) continue;
      try {
        static_cast<Call&>(entry).function(args...);
      } catch (...) {
        entry.ReportFailure();
      }
    }
    if (--state->raising == 0) state->Sweep();
  }

 private:
  struct Call : Entry {
    explicit Call(Function function) : function(std::move(function)) {}
    Function function;
  };

  template <class F> static Function Wrap(F&& function) {
    if constexpr (std::is_invocable_v<F&, Args...>)
      return std::forward<F>(function);
    else
      return [f = std::forward<F>(function)](Args...) mutable { f(); };
  }
  void Add(const Owner* owner, Function function, bool stored) {
    SignalBase::Add(owner, std::make_unique<Call>(std::move(function)), stored);
  }
};

template <class T> inline constexpr bool isSignal = false;
template <class... A> inline constexpr bool isSignal<Signal<A...>> = true;
