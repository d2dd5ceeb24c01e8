#pragma once
#include <functional>
#include <string>

#include "engine/base/Signal.h"
#include "engine/base/Time.h"

/// Joins parallel loads on the main thread: calls back once, with whether all of them succeeded. Task names serve the log
/// only: the same name twice counts twice.
class SingleThreadBarrier {
 public:
  SingleThreadBarrier(int numTasks, std::function<void(bool)> completionCallback, std::string name);
  void NotifyTaskCompletion(bool success, std::string_view taskName);
  bool Done() const { return m_done; }

  Signal<int> NotificationReceived;  // tasks left; below 0 when more came than expected

 private:
  std::function<void(bool)> m_completionCallback;
  std::string m_name;
  bool m_allTasksSucceeded = true;
  bool m_done = false;
  int m_counter;
  Stopwatch m_stopwatch;
};
