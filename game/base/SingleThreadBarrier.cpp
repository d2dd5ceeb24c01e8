#include "game/base/SingleThreadBarrier.h"

#include "engine/base/Log.h"

SingleThreadBarrier::SingleThreadBarrier(int numTasks, std::function<void(bool)> completionCallback, std::string name)
    : m_completionCallback(std::move(completionCallback)), m_name(std::move(name)), m_counter(numTasks) {}

void SingleThreadBarrier::NotifyTaskCompletion(bool success, std::string_view taskName) {
  m_counter--;
  LogInfo("[SingleThreadBarrier : {}] Task ({}) finished [{} left]. Elapsed {} ms", m_name, taskName, m_counter,
          m_stopwatch.Milliseconds());
  NotificationReceived(m_counter);
  if (m_done) return;
  m_allTasksSucceeded = m_allTasksSucceeded && success;
  if (m_counter > 0) return;
  m_done = true;
  std::string name = m_name;
  int64_t elapsed = m_stopwatch.Milliseconds();
  auto callback = m_completionCallback;  // a copy, as the callback may replace this barrier
  callback(m_allTasksSucceeded);
  LogInfo("[SingleThreadBarrier : {}] Completed: Elapsed {} ms", name, elapsed);
}
