#pragma once
// What a task can wait for. Task.h includes this.
#include <cstdint>
#include <functional>
#include <tuple>

#include "engine/base/Signal.h"
#include "engine/base/Task.h"
#include "engine/base/Time.h"

/// A wait of a task. co_await gives true, or false if Until() has reached its limit.
struct Wait {
  enum class Kind { Frames, GameTime, RealTime, Condition, EndOfFrame };
  Kind kind = Kind::Frames;
  double amount = 1;  // frames or seconds
  std::function<bool()> condition;
};

inline Wait NextFrame() { return {Wait::Kind::Frames, 1, {}}; }
inline Wait Frames(int count) { return {Wait::Kind::Frames, double(count), {}}; }
/// Waits for the end of this frame, after all updates, tweens and animations.
inline Wait EndOfFrame() { return {Wait::Kind::EndOfFrame, 0, {}}; }
inline Wait Seconds(double gameSeconds) { return {Wait::Kind::GameTime, gameSeconds, {}}; }
inline Wait RealSeconds(double seconds) { return {Wait::Kind::RealTime, seconds, {}}; }
inline Wait Milliseconds(double milliseconds) { return {Wait::Kind::RealTime, milliseconds / 1000, {}}; }
/// Waits until the condition is true. It is checked at once, and then once a frame. With `maxFrames` the wait ends after so many
/// frames, and gives false.
inline Wait Until(std::function<bool()> condition, int maxFrames = 0) {
  return {Wait::Kind::Condition, double(maxFrames), std::move(condition)};
}

class WaitAwaiter : Pause {
 public:
  WaitAwaiter(TaskFrame* frame, Wait wait);
  ~WaitAwaiter();
  bool await_ready();
  void await_suspend(std::coroutine_handle<>);
  bool await_resume() const { return m_result; }

 private:
  friend class MainLoop;
  bool IsDue();
  Wait m_wait;
  uint64_t m_startFrame;
  double m_until = 0;
  int m_place = -1;  // in the loop's list
  bool m_result = true;
};

template <class T, bool R> WaitAwaiter TaskPromiseBase<T, R>::await_transform(Wait wait) { return {this, std::move(wait)}; }

template <class... Args> struct SignalValue { using Type = std::tuple<std::decay_t<Args>...>; };
template <class Arg> struct SignalValue<Arg> { using Type = std::decay_t<Arg>; };
template <> struct SignalValue<> { using Type = void; };

/// Waits until the signal is raised, with values that pass the filter, and gives them: auto [id, count] = co_await Next(sold);
/// It listens from the call on, as long as somebody holds the task.
template <class... Args> auto Next(Signal<Args...>& signal, std::type_identity_t<std::function<bool(Args...)>> filter = {}) {
  using Value = typename SignalValue<Args...>::Type;
  struct State : TaskResult<Value> {
    Owner listener;
  };
  auto state = std::make_shared<State>();
  signal.Connect(state->listener, [state = state.get(), filter = std::move(filter)](Args... args) {
    if (state->done || (filter && !filter(args...))) return;
    if constexpr (sizeof...(Args) > 0) state->value.emplace(args...);
    state->listener.End();
    state->Finish();
  });
  return Task<Value>(std::shared_ptr<TaskResult<Value>>(std::move(state)));
}

/// Waits until one of the tasks has ended, in whatever way, and gives its index. The others go on.
Task<int> FirstOf(std::vector<std::shared_ptr<TaskState>> states);
/// Waits until all have ended. If some have failed, it throws the first exception.
Task<> AllOf(std::vector<std::shared_ptr<TaskState>> states);

template <class... T, bool... R> std::vector<std::shared_ptr<TaskState>> StatesOf(const BasicTask<T, R>&... tasks) {
  return {std::shared_ptr<TaskState>(tasks.state())...};
}
template <class... T, bool... R> Task<int> First(const BasicTask<T, R>&... tasks) { return FirstOf(StatesOf(tasks...)); }
template <class... T, bool... R> Task<> All(const BasicTask<T, R>&... tasks) { return AllOf(StatesOf(tasks...)); }
template <class T, bool R> Task<> All(const std::vector<BasicTask<T, R>>& tasks) {
  std::vector<std::shared_ptr<TaskState>> states;
  for (auto& task : tasks) states.push_back(task.state());
  return AllOf(std::move(states));
}
