#pragma once
#include <deque>
#include <functional>
#include <memory>
#include <vector>

struct TaskState;
class WaitAwaiter;

/// Resumes tasks when what they wait for has come. World::Frame() calls it. Tests of tasks without a World can call RunFrame().
class MainLoop {
 public:
  static MainLoop& Get();

  /// Runs the actions that any thread has posted, in their order.
  void RunPosted();
  /// Resumes tasks that waited for the next frame, a time or a condition, in the order in which they began to wait.
  void RunWaits();
  void RunEndOfFrame();
  /// Resumes whoever waited for a finished task, until nobody is left. It is called between two phases.
  void RunFinished();
  /// Moves the clock on, and does all of the above once.
  void RunFrame(double realSeconds);
  /// Runs posted actions until the condition is true, and sleeps in between. False when the time is over. For programs without
  /// frames, and for tests.
  bool RunUntil(const std::function<bool()>& condition, double maxRealSeconds);
  /// Runs a hundred frames a second until the condition is true, for programs without a window. `frame` replaces RunFrame().
  void RunInRealTime(const std::function<bool()>& condition, const std::function<void(double)>& frame = {});

  void Post(std::function<void()> action);  // from any thread
  void Finished(std::shared_ptr<TaskState> state) { m_finished.push_back(std::move(state)); }
  size_t WaitingCount() const;

 private:
  friend class WaitAwaiter;
  struct WaitList {
    std::vector<WaitAwaiter*> waiters;  // null where one was resumed or destroyed
    size_t gone = 0;
  };
  void RunList(WaitList& list);
  static void Add(WaitList& list, WaitAwaiter* waiter);
  static void Remove(WaitList& list, WaitAwaiter* waiter);

  WaitList m_waits;
  WaitList m_endOfFrame;
  std::deque<std::shared_ptr<TaskState>> m_finished;
  struct Inbox;
  std::shared_ptr<Inbox> m_inbox;

  MainLoop();
};
