#pragma once
// Tasks and routines: coroutines that live on the main thread and end with their owner.
//
//   Task<> ShopPanel::Buy(std::string id) {          // a member of an Owner: ends with it
//     auto answer = co_await shop->Purchase(id);     // the shop's own task: it goes on when this panel is gone
//     price->SetText(answer.text);
//   }
//
// A static or free function gives a task without an owner, unless its first parameter is an Owner&.
// Take parameters by value, and use no lambda with captures as a coroutine: what they refer to may be gone when the task goes on.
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

/// Thrown when a task waits for another one that has been ended. If the waiting task doesn't catch it, that ends too, without an
/// error.
struct Ended : std::exception {
  const char* what() const noexcept override;
};

/// What an owner knows of a running task.
struct TaskFrame {
  std::coroutine_handle<> handle;
  Owner* owner = nullptr;
  TaskFrame* next = nullptr;  // the next one in the owner's list
  TaskFrame* previous = nullptr;
  bool running = true;
  bool ended = false;  // it will be destroyed at its next co_await at the latest
  bool routine = false;

  /// Ends the task, and destroys its local variables. If it is running now, it goes on until its next co_await.
  void Stop();

  void Bind(Owner& to);
  void Unbind();
};

struct TaskWaiter {
  virtual void Wake() = 0;

 protected:
  ~TaskWaiter() = default;
};

/// What others can know of a task, also after its end.
struct TaskState : std::enable_shared_from_this<TaskState> {
  std::vector<TaskWaiter*> waiters;  // who has waited longest comes first
  std::exception_ptr failure;
  std::string name = "a task";  // for the log, when it has failed
  TaskFrame* frame = nullptr;   // null after the task's end
  bool done = false;
  bool seen = false;   // somebody has caught the exception
  bool left = false;   // somebody waited for it, but has ended
  bool ended = false;  // it was ended before it had a result

  TaskState();
  TaskState(const TaskState&) = delete;
  ~TaskState();
  void Finish();
  /// Ends the task before it is done. If it is running now, it goes on until its next co_await.
  void Stop();
  void Rethrow();
  void Leave(TaskWaiter* waiter);
};

template <class T> struct TaskResult : TaskState { std::optional<T> value; };
template <> struct TaskResult<void> : TaskState {};

/// The base of everything that a task can wait for. It knows whether the task is still wanted.
class Pause {
 protected:
  explicit Pause(TaskFrame* frame) : m_frame(frame) {}
  Pause(const Pause&) = delete;
  /// False if the task was ended meanwhile. Then this object is gone, too.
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

/// A wait for the next frame, a time or a condition. Waits.h has the functions that make it.
struct Wait;
class WaitAwaiter;

template <class T, bool IsRoutine> class BasicTask;

template <class T, bool IsRoutine> struct TaskPromiseBase : TaskFrame {
  using State = TaskResult<T>;
  std::shared_ptr<State> state = std::make_shared<State>();

  TaskPromiseBase() { state->frame = this; }
  /// The compiler passes a task's arguments, so that it knows its owner: the object whose member it is, or the first argument.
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

/// Work that has begun. Any number of tasks can wait for it, even after its end. Each gets a copy of the result, or the
/// exception.
template <class T, bool IsRoutine> class [[nodiscard]] BasicTask {
 public:
  using promise_type = TaskPromise<T, IsRoutine>;
  using Result = T;

  /// A task that has been ended already, without a result.
  BasicTask() : m_state(std::make_shared<TaskResult<T>>()) { m_state->done = m_state->ended = true; }
  explicit BasicTask(std::shared_ptr<TaskResult<T>> state) : m_state(std::move(state)) {}

  bool Done() const { return m_state->done; }
  /// Whether it is done and has a result.
  bool Succeeded() const { return m_state->done && !m_state->ended && !m_state->failure; }
  /// The result of a task that is done. If it has failed, this throws its exception.
  T Get() const {
    m_state->Rethrow();
    if constexpr (!std::is_void_v<T>) return *m_state->value;
  }
  /// Says that nobody will wait for it. If it fails, this is logged.
  void Forget() const {}
  void Stop() const { m_state->Stop(); }
  const std::shared_ptr<TaskResult<T>>& state() const { return m_state; }

 private:
  template <class, bool> friend struct TaskPromiseBase;
  std::shared_ptr<TaskResult<T>> m_state;
};

/// Ends with its owner, but goes on when the owner's object is switched off.
template <class T = void> using Task = BasicTask<T, false>;
/// Ends with its owner, and also when the owner's object is switched off.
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
