#pragma once
// How other threads work for the main thread. They share no data with it, but give it their results.
#include <atomic>
#include <functional>
#include <memory>
#include <string>
#include <type_traits>

#include "engine/base/Task.h"

bool OnMainThread();
/// Lets the main thread run the action at the beginning of its next frame. Any thread can call this.
void Post(std::function<void()> action);
/// Like the other, but does nothing if the target has ended by then. The Ref must be made on the main thread.
template <class T> void Post(Ref<T> target, std::type_identity_t<std::function<void(T&)>> action) {
  Post([target, action = std::move(action)] {
    if (T* alive = target.Get()) action(*alive);
  });
}

/// Turns a result that a callback or another thread will give into a task. All copies share it. The first result counts, and that
/// call returns true. If the last copy goes without a result, the task ends.
template <class T = void> class Completion {
 public:
  Completion() : m_core(std::make_shared<Core>()) {}
  /// What others can wait for. Only for the main thread.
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

/// Runs a job on another thread. The job must own all that it uses, as whoever waits for it may be gone before it is done.
void RunOnWorker(std::function<void()> job);
/// Blocks until all jobs are done. Where time is simulated, jobs take none.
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

/// A thread that calls `tick` again and again until this object is destroyed.
class Worker {
 public:
  Worker(std::string name, int milliseconds, std::function<void()> tick);
  ~Worker();

 private:
  struct State;
  std::shared_ptr<State> m_state;
};
