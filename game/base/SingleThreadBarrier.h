#pragma once
#include <functional>
#include <string>

#include "engine/base/Signal.h"
#include "engine/base/Time.h"

/// Waits for several loads, and then calls back with whether all of them have succeeded. The tasks' names are only for the log:
/// two tasks may have the same.
class SingleThreadBarrier {
 public:
  SingleThreadBarrier(int numTasks, std::function<void(bool)> completionCallback, std::string name);
  void NotifyTaskCompletion(bool success, std::string_view taskName);
  bool Done() const { return m_done; }

  Signal<int> NotificationReceived;  // the number of tasks left; below 0 if more have ended than expected

 private:
  std::function<void(bool)> m_completionCallback;
  std::string m_name;
  bool m_allTasksSucceeded = true;
  bool m_done = false;
  int m_counter;
  Stopwatch m_stopwatch;
};
