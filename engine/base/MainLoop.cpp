#include "engine/base/MainLoop.h"

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/base/Task.h"
#include "engine/base/Threads.h"

struct MainLoop::Inbox {
  std::mutex lock;
  std::condition_variable arrived;
  std::vector<std::function<void()>> actions;
  std::thread::id mainThread = std::this_thread::get_id();
};

MainLoop::MainLoop() : m_inbox(std::make_shared<Inbox>()) {}

MainLoop& MainLoop::Get() {
  static MainLoop& loop = *new MainLoop;  // never destroyed, as other threads may call Post() until the end
  return loop;
}

void MainLoop::Post(std::function<void()> action) {
  {
    std::lock_guard guard(m_inbox->lock);
    m_inbox->actions.push_back(std::move(action));
  }
  m_inbox->arrived.notify_one();
}

void MainLoop::RunPosted() {
  std::vector<std::function<void()>> actions;
  {
    std::lock_guard guard(m_inbox->lock);
    actions.swap(m_inbox->actions);
  }
  for (auto& action : actions) {
    try {
      action();
    } catch (...) {
      ReportFailure(std::current_exception(), "a posted action");
    }
    action = nullptr;
    RunFinished();
  }
}

void MainLoop::RunFinished() {
  while (!m_finished.empty()) {
    std::shared_ptr<TaskState> state = std::move(m_finished.front());
    m_finished.pop_front();
    while (!state->waiters.empty()) {
      TaskWaiter* waiter = state->waiters.front();
      state->waiters.erase(state->waiters.begin());
      waiter->Wake();
    }
  }
}

void MainLoop::Add(WaitList& list, WaitAwaiter* waiter) {
  waiter->m_place = int(list.waiters.size());
  list.waiters.push_back(waiter);
}

void MainLoop::Remove(WaitList& list, WaitAwaiter* waiter) {
  list.waiters[size_t(waiter->m_place)] = nullptr;
  waiter->m_place = -1;
  list.gone++;
}

void MainLoop::RunList(WaitList& list) {
  size_t count = list.waiters.size();
  for (size_t i = 0; i < count; i++) {
    WaitAwaiter* waiter = list.waiters[i];
    if (!waiter) continue;
    bool due = true;
    try {
      due = waiter->IsDue();
    } catch (...) {
      ReportFailure(std::current_exception(), "a condition that is waited for");
    }
    if (!due || list.waiters[i] != waiter) continue;
    Remove(list, waiter);
    waiter->Resume();
  }
  if (list.gone == 0) return;
  size_t kept = 0;
  for (WaitAwaiter* waiter : list.waiters) {
    if (!waiter) continue;
    waiter->m_place = int(kept);
    list.waiters[kept++] = waiter;
  }
  list.waiters.resize(kept);
  list.gone = 0;
}

void MainLoop::RunWaits() {
  RunList(m_waits);
  RunFinished();
}

void MainLoop::RunEndOfFrame() {
  RunList(m_endOfFrame);
  RunFinished();
}

void MainLoop::RunFrame(double realSeconds) {
  Time().Advance(realSeconds);
  RunFinished();
  RunPosted();
  RunWaits();
  RunEndOfFrame();
}

bool MainLoop::RunUntil(const std::function<bool()>& condition, double maxRealSeconds) {
  auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(maxRealSeconds);
  while (true) {
    RunFinished();
    RunPosted();
    if (condition()) return true;
    std::unique_lock guard(m_inbox->lock);
    bool arrived = m_inbox->arrived.wait_until(guard, std::chrono::time_point_cast<std::chrono::steady_clock::duration>(end),
                                               [&] { return !m_inbox->actions.empty(); });
    if (!arrived) return false;
  }
}

void MainLoop::RunInRealTime(const std::function<bool()>& condition, const std::function<void(double)>& frame) {
  auto last = std::chrono::steady_clock::now();
  while (!RunUntil(condition, 0.01)) {
    auto now = std::chrono::steady_clock::now();
    double seconds = std::chrono::duration<double>(now - last).count();
    frame ? frame(seconds) : RunFrame(seconds);
    last = now;
  }
}

size_t MainLoop::WaitingCount() const {
  return m_waits.waiters.size() - m_waits.gone + m_endOfFrame.waiters.size() - m_endOfFrame.gone;
}

bool OnMainThread() {
  static const std::thread::id mainThread = [] {
    MainLoop::Get();
    return std::this_thread::get_id();
  }();
  return std::this_thread::get_id() == mainThread;
}

void Post(std::function<void()> action) { MainLoop::Get().Post(std::move(action)); }
