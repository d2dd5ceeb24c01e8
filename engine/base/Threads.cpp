#include "engine/base/Threads.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <pthread.h>
#include <thread>

#include "engine/base/Failure.h"
#include "engine/base/Simulation.h"

namespace {
/// Threads that run jobs in the order in which they came. It is never destroyed, as the program's end mustn't wait for a job.
class WorkerPool {
 public:
  static WorkerPool& Get() {
    static WorkerPool& pool = *new WorkerPool;
    return pool;
  }
  void Run(std::function<void()> job) {
    {
      std::lock_guard guard(m_lock);
      m_jobs.push_back(std::move(job));
    }
    m_arrived.notify_one();
  }
  void WaitUntilIdle() {
    std::unique_lock guard(m_lock);
    m_idle.wait(guard, [this] { return m_jobs.empty() && m_working == 0; });
  }

 private:
  WorkerPool() {
    for (int i = 0; i < 4; i++) std::thread([this] { Work(); }).detach();
  }
  void Work() {
    while (true) {
      std::unique_lock guard(m_lock);
      m_arrived.wait(guard, [this] { return !m_jobs.empty(); });
      std::function<void()> job = std::move(m_jobs.front());
      m_jobs.pop_front();
      m_working++;
      guard.unlock();
      try {
        job();
      } catch (...) {
        ReportFailure(std::current_exception(), "a worker's job");
      }
      job = {};
      guard.lock();
      if (--m_working == 0 && m_jobs.empty()) m_idle.notify_all();
    }
  }
  std::mutex m_lock;
  std::condition_variable m_arrived;
  std::condition_variable m_idle;
  int m_working = 0;
  std::deque<std::function<void()>> m_jobs;
};
}  // namespace

void RunOnWorker(std::function<void()> job) {
  OnMainThread();  // the thread that hands over the first job is the main thread
  if (!Simulation::Run(job)) WorkerPool::Get().Run(std::move(job));
}

void WaitForWorkers() { WorkerPool::Get().WaitUntilIdle(); }

struct Worker::State {
  std::mutex lock;
  std::condition_variable stopped;
  bool stop = false;
  std::thread thread;
  Task<> simulated;
};

namespace {
Task<> Tick(int milliseconds, std::function<void()> tick) {
  while (true) {
    tick();
    co_await Milliseconds(milliseconds);
  }
}
}  // namespace

Worker::Worker(std::string name, int milliseconds, std::function<void()> tick) : m_state(std::make_shared<State>()) {
  if (Simulation::IsOn()) {
    m_state->simulated = Tick(milliseconds, std::move(tick));
    return;
  }
  std::chrono::milliseconds interval(milliseconds);
  m_state->thread = std::thread([state = m_state, name = std::move(name), interval, tick = std::move(tick)] {
    pthread_setname_np(pthread_self(), name.substr(0, 15).c_str());
    std::unique_lock guard(state->lock);
    while (!state->stop) {
      guard.unlock();
      try {
        tick();
      } catch (...) {
        ReportFailure(std::current_exception(), name);
      }
      guard.lock();
      state->stopped.wait_for(guard, interval, [&] { return state->stop; });
    }
  });
}

Worker::~Worker() {
  {
    std::lock_guard guard(m_state->lock);
    m_state->stop = true;
  }
  m_state->stopped.notify_all();
  m_state->simulated.Stop();
  if (!m_state->thread.joinable()) return;
  if (m_state->thread.get_id() == std::this_thread::get_id())
    m_state->thread.detach();
  else
    m_state->thread.join();
}
