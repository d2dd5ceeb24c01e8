#include "engine/base/MainLoop.h"
#include "engine/base/Task.h"

WaitAwaiter::WaitAwaiter(TaskFrame* frame, Wait wait) : Pause(frame), m_wait(std::move(wait)), m_startFrame(Time().frame) {}

WaitAwaiter::~WaitAwaiter() {
  if (m_place < 0) return;
  MainLoop& loop = MainLoop::Get();
  MainLoop::Remove(m_wait.kind == Wait::Kind::EndOfFrame ? loop.m_endOfFrame : loop.m_waits, this);
}

bool WaitAwaiter::await_ready() {
  if (!MayGoOn()) return false;
  switch (m_wait.kind) {
    case Wait::Kind::Frames: return m_wait.amount <= 0;
    case Wait::Kind::Condition: return m_wait.condition();
    case Wait::Kind::GameTime: m_until = Time().game + m_wait.amount; return false;
    case Wait::Kind::RealTime: m_until = Time().real + m_wait.amount; return false;
    case Wait::Kind::EndOfFrame: return false;
  }
  return false;
}

void WaitAwaiter::await_suspend(std::coroutine_handle<>) {
  if (!Sleep()) return;
  MainLoop& loop = MainLoop::Get();
  MainLoop::Add(m_wait.kind == Wait::Kind::EndOfFrame ? loop.m_endOfFrame : loop.m_waits, this);
}

bool WaitAwaiter::IsDue() {
  if (m_wait.kind == Wait::Kind::EndOfFrame) return true;
  uint64_t frames = Time().frame - m_startFrame;
  if (frames == 0) return false;
  switch (m_wait.kind) {
    case Wait::Kind::Frames: return double(frames) >= m_wait.amount;
    case Wait::Kind::GameTime: return Time().game >= m_until;
    case Wait::Kind::RealTime: return Time().real >= m_until;
    default: break;
  }
  if (m_wait.condition()) return true;
  m_result = m_wait.amount <= 0 || double(frames) < m_wait.amount;
  return !m_result;
}

namespace {
/// Waits for several tasks at once. The task that it finishes keeps it.
template <class T> struct Gathering : TaskResult<T> {
  struct Entry final : TaskWaiter {
    Gathering* all = nullptr;
    std::shared_ptr<TaskState> task;
    void Wake() override { all->WakeBy(*this); }
  };
  std::vector<Entry> entries;
  size_t open = 0;

  explicit Gathering(std::vector<std::shared_ptr<TaskState>> states) : entries(states.size()) {
    for (size_t i = 0; i < states.size(); i++) {
      entries[i].all = this;
      entries[i].task = std::move(states[i]);
      if (entries[i].task->done) continue;
      entries[i].task->waiters.push_back(&entries[i]);
      open++;
    }
  }
  ~Gathering() {
    for (Entry& entry : entries) entry.task->Leave(&entry);
  }
  void WakeBy(Entry& entry) {
    open--;
    if (this->done) return;
    if constexpr (std::is_same_v<T, int>) {
      this->value = int(&entry - entries.data());
      this->Finish();
    } else if (open == 0) {
      End();
    }
  }
  void End() {
    for (Entry& entry : entries) {
      TaskState& task = *entry.task;
      task.seen = true;
      if (this->failure || this->ended) continue;
      this->failure = task.failure;
      this->ended = task.ended;
    }
    this->Finish();
  }
};
}  // namespace

Task<int> FirstOf(std::vector<std::shared_ptr<TaskState>> states) {
  auto gathering = std::make_shared<Gathering<int>>(std::move(states));
  for (auto& entry : gathering->entries)
    if (entry.task->done && !gathering->done) {
      gathering->value = int(&entry - gathering->entries.data());
      gathering->done = true;
    }
  return Task<int>(std::move(gathering));
}

Task<> AllOf(std::vector<std::shared_ptr<TaskState>> states) {
  auto gathering = std::make_shared<Gathering<void>>(std::move(states));
  if (gathering->open == 0) gathering->End();
  return Task<>(std::move(gathering));
}
