#pragma once
// The border to other threads: results come back as finished work, never as shared state.
#include <atomic>
#include <functional>
#include <memory>
#include <string>
#include <type_traits>

#include "engine/base/Task.h"

bool OnMainThread();
/// Runs the action on the main thread, in the next arrivals. From any thread.
void Post(std::function<void()> action);
/// The same, but only if the target still answers then. Build the Ref on the main thread.
template <class T> void Post(Ref<T> target, std::type_identity_t<std::function<void(T&)>> action) {
  Post([target, action = std::move(action)] {
    if (T* alive = target.Get()) action(*alive);
  });
}

/// A result that comes from a callback or another thread. The first call wins and returns true; copies share it.
/// When the last copy goes without a result, the waiters get Ended.
template <class T = void> class Completion {
 public:
  Completion() : m_core(std::make_shared<Core>()) {}
  /// Main thread only.
  Task<T> task() const { return Task<T>(m_core->state); }
  bool Done() const { return m_core->claimed; }

  template <class... V> bool Set(V... value) const {
    if (m_core->claimed.exchange(true)) return false;
    Deliver(m_core->state, [... value = std::move(value)](TaskResult<T>& state) mutable {
      if constexpr (sizeof...(V) > 0) state.value.emplace(std::move(value)...);
    });
    return true;
  }
  bool Fail(std::exception_ptr failure) const {
    if (m_core->claimed.exchange(true)) return false;
    Deliver(m_core->state, [failure](TaskResult<T>& state) { state.failure = failure; });
    return true;
  }

 private:
  template <class F> static void Deliver(std::shared_ptr<TaskResult<T>> state, F store) {
    if (OnMainThread()) {
      store(*state);
      state->Finish();
      return;
    }
    auto move = std::make_shared<F>(std::move(store));
    Post([state = std::move(state), move] {
      (*move)(*state);
      state->Finish();
    });
  }
  struct Core {
    std::shared_ptr<TaskResult<T>> state = std::make_shared<TaskResult<T>>();
    std::atomic<bool> claimed = false;
    ~Core() {
      if (!claimed) Deliver(std::move(state), [](TaskResult<T>& open) { open.ended = true; });
    }
  };
  std::shared_ptr<Core> m_core;
};

/// Runs a job in the pool of worker threads. It owns what it needs: the waiting task may be gone before it ends.
void RunOnWorker(std::function<void()> job);
/// Blocks until the pool has nothing left to do: for clocks that are simulated, where a job takes no time.
void WaitForWorkers();
template <class F, class R = std::invoke_result_t<F&>> Task<R> OnWorker(F job) {
  Completion<R> completion;
  auto shared = std::make_shared<F>(std::move(job));
  RunOnWorker([completion, shared]() mutable {
    try {
      if constexpr (std::is_void_v<R>) {
        (*shared)();
        completion.Set();
      } else {
        completion.Set((*shared)());
      }
    } catch (...) {
      completion.Fail(std::current_exception());
    }
    shared.reset();
  });
  return completion.task();
}

/// A named thread that calls `tick` again and again, and stops promptly when it is destroyed.
class Worker {
 public:
  Worker(std::string name, int milliseconds, std::function<void()> tick);
  ~Worker();

 private:
  struct State;
  std::shared_ptr<State> m_state;
};
