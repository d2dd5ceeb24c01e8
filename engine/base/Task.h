#pragma once
// Tasks and routines: coroutines that live on the main thread and end with their owner.
//
//   Task<> ShopPanel::Buy(std::string id) {          // a member of an Owner: ends with it
//     auto answer = co_await shop->Purchase(id);     // the shop's own task: it goes on when this panel is gone
//     price->SetText(answer.text);
//   }
//
// A static or free function gives a task without an owner, unless its first parameter is an Owner&.
// Parameters by value, and no coroutine lambdas with captures: what they refer to may be gone when the task goes on.
#include <algorithm>
#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Failure.h"
#include "engine/base/Owner.h"

/// Thrown to whoever waits for a task that ended with its owner or was stopped; uncaught it ends the waiter as quietly.
struct Ended : std::exception {
  const char* what() const noexcept override;
};

/// The part of a coroutine's promise that its owner knows.
struct TaskFrame {
  std::coroutine_handle<> handle;
  Owner* owner = nullptr;
  TaskFrame* next = nullptr;  // in the owner's list
  TaskFrame* previous = nullptr;
  bool running = true;
  bool ended = false;  // stopped: it is being destroyed, or will be at its next co_await
  bool routine = false;

  /// Destroys the coroutine with its locals; one that is running stops at its next co_await.
  void Stop();

  void Bind(Owner& to);
  void Unbind();
};

struct TaskWaiter {
  virtual void Wake() = 0;

 protected:
  ~TaskWaiter() = default;
};

/// What a task leaves behind for its waiters; outlives the coroutine.
struct TaskState : std::enable_shared_from_this<TaskState> {
  std::vector<TaskWaiter*> waiters;  // in the order in which they began to wait
  std::exception_ptr failure;
  std::string name = "a task";  // for the log, when it has failed
  TaskFrame* frame = nullptr;   // while the coroutine lives
  bool done = false;
  bool seen = false;   // somebody got the failure
  bool left = false;   // somebody waited, and ended before it
  bool ended = false;  // without a result

  TaskState();
  TaskState(const TaskState&) = delete;
  ~TaskState();
  void Finish();
  /// Ends the task early; its locals are destroyed at once, or at its next co_await if it is running.
  void Stop();
  void Rethrow();
  void Leave(TaskWaiter* waiter);
};

template <class T> struct TaskResult : TaskState { std::optional<T> value; };
template <> struct TaskResult<void> : TaskState {};

/// Base of all awaiters: knows whether the waiting coroutine may still go on.
class Pause {
 protected:
  explicit Pause(TaskFrame* frame) : m_frame(frame) {}
  Pause(const Pause&) = delete;
  /// False when the owner ended meanwhile: the coroutine, and with it this object, is gone then.
  bool Sleep();
  void Resume();
  bool MayGoOn() const { return !m_frame->ended; }

 private:
  TaskFrame* m_frame;
};

template <class T> class TaskAwaiter : Pause, TaskWaiter {
 public:
  TaskAwaiter(TaskFrame* frame, std::shared_ptr<TaskResult<T>> state) : Pause(frame), m_state(std::move(state)) {}
  ~TaskAwaiter() { m_state->Leave(this); }
  bool await_ready() const { return m_state->done && MayGoOn(); }
  void await_suspend(std::coroutine_handle<>) {
    if (Sleep()) m_state->waiters.push_back(this);
  }
  T await_resume() {
    m_state->Rethrow();
    if constexpr (std::is_void_v<T>)
      return;
    else if constexpr (std::is_copy_constructible_v<T>)
      return *m_state->value;
    else
      return std::move(*m_state->value);
  }

 private:
  void Wake() override { Resume(); }
  std::shared_ptr<TaskResult<T>> m_state;
};

/// A wait for the next frame, a time or a condition; made by the functions below.
struct Wait;
class WaitAwaiter;

template <class T, bool IsRoutine> class BasicTask;

template <class T, bool IsRoutine> struct TaskPromiseBase : TaskFrame {
  using State = TaskResult<T>;
  std::shared_ptr<State> state = std::make_shared<State>();

  TaskPromiseBase() { state->frame = this; }
  /// How a task learns its owner, without a word from the caller: whose member it is, or its first argument.
  template <class Self, class... A> explicit TaskPromiseBase(Self& self, A&...) : TaskPromiseBase() {
    if constexpr (std::is_base_of<Owner, Self>::value) {
      routine = IsRoutine;
      Bind(const_cast<Owner&>(static_cast<const Owner&>(self)));
    }
  }
  ~TaskPromiseBase() {
    Unbind();
    state->frame = nullptr;
    if (!state->done) {
      state->ended = true;
      state->Finish();
    }
  }

  std::suspend_never initial_suspend() noexcept { return {}; }
  std::suspend_never final_suspend() noexcept { return {}; }
  void unhandled_exception() {
    try {
      throw;
    } catch (Ended&) {
      state->ended = true;
    } catch (...) {
      state->failure = std::current_exception();
      state->name = WithOwner(state->name, owner);
    }
    state->Finish();
  }

  template <class U, bool R> TaskAwaiter<U> await_transform(BasicTask<U, R> task) { return {this, task.m_state}; }
  WaitAwaiter await_transform(Wait wait);
};

template <class T, bool IsRoutine> struct TaskPromise : TaskPromiseBase<T, IsRoutine> {
  using TaskPromiseBase<T, IsRoutine>::TaskPromiseBase;
  BasicTask<T, IsRoutine> get_return_object();
  void return_value(T value) {
    this->state->value.emplace(std::move(value));
    this->state->Finish();
  }
};
template <bool IsRoutine> struct TaskPromise<void, IsRoutine> : TaskPromiseBase<void, IsRoutine> {
  using TaskPromiseBase<void, IsRoutine>::TaskPromiseBase;
  BasicTask<void, IsRoutine> get_return_object();
  void return_void() { this->state->Finish(); }
};

/// A started piece of work. Many may await it, also after its end; each gets a copy of the result, or the failure.
template <class T, bool IsRoutine> class [[nodiscard]] BasicTask {
 public:
  using promise_type = TaskPromise<T, IsRoutine>;
  using Result = T;

  /// Done without a result, as after its owner's end.
  BasicTask() : m_state(std::make_shared<TaskResult<T>>()) { m_state->done = m_state->ended = true; }
  explicit BasicTask(std::shared_ptr<TaskResult<T>> state) : m_state(std::move(state)) {}

  bool Done() const { return m_state->done; }
  /// Done with a result.
  bool Succeeded() const { return m_state->done && !m_state->ended && !m_state->failure; }
  /// The result of a task that is done; throws its failure.
  T Get() const {
    m_state->Rethrow();
    if constexpr (!std::is_void_v<T>) return *m_state->value;
  }
  /// Nobody will wait; a failure is logged.
  void Forget() const {}
  void Stop() const { m_state->Stop(); }
  const std::shared_ptr<TaskResult<T>>& state() const { return m_state; }

 private:
  template <class, bool> friend struct TaskPromiseBase;
  std::shared_ptr<TaskResult<T>> m_state;
};

/// Ends with its owner, and outlives its object's switching off.
template <class T = void> using Task = BasicTask<T, false>;
/// Ends also when its object is switched off.
using Routine = BasicTask<void, true>;

template <class T, bool R> BasicTask<T, R> TaskPromise<T, R>::get_return_object() {
  this->handle = std::coroutine_handle<TaskPromise>::from_promise(*this);
  return BasicTask<T, R>(this->state);
}
template <bool R> BasicTask<void, R> TaskPromise<void, R>::get_return_object() {
  this->handle = std::coroutine_handle<TaskPromise>::from_promise(*this);
  return BasicTask<void, R>(this->state);
}

template <class T> Task<T> DoneTask(T value) {
  auto state = std::make_shared<TaskResult<T>>();
  state->value.emplace(std::move(value));
  state->done = true;
  return Task<T>(std::move(state));
}
inline Task<> DoneTask() {
  auto state = std::make_shared<TaskResult<void>>();
  state->done = true;
  return Task<>(std::move(state));
}

#include "engine/base/Waits.h"
