#pragma once
#include <deque>
#include <functional>
#include <memory>
#include <vector>

struct TaskState;
class WaitAwaiter;

/// Resumes what waits. World::Frame calls it at its places in the frame; tests of tasks alone may call RunFrame().
class MainLoop {
 public:
  static MainLoop& Get();

  /// Actions posted from anywhere, in their order.
  void RunPosted();
  /// Those who wait for the next frame, for a time or a condition, in the order in which they began.
  void RunWaits();
  void RunEndOfFrame();
  /// Waiters of tasks that have finished, until none is left; called between two phases.
  void RunFinished();
  /// All of it once, with the clock moved on.
  void RunFrame(double realSeconds);
  /// Runs posted actions until the condition holds; blocks while nothing arrives. For programs without a frame and for tests.
  bool RunUntil(const std::function<bool()>& condition, double maxRealSeconds);
  /// For programs without a window: frames in real time, a hundred a second, until the condition holds. `frame` runs one in
  /// place of RunFrame().
  void RunInRealTime(const std::function<bool()>& condition, const std::function<void(double)>& frame = {});

  void Post(std::function<void()> action);  // from any thread
  void Finished(std::shared_ptr<TaskState> state) { m_finished.push_back(std::move(state)); }
  size_t WaitingCount() const;

 private:
  friend class WaitAwaiter;
  struct WaitList {
    std::vector<WaitAwaiter*> waiters;  // none where one was resumed or destroyed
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
