#include "engine/base/Task.h"

#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/base/MainLoop.h"

void TaskFrame::Stop() {
  if (ended) return;  // one of the task's own locals may call this while it is being destroyed
  ended = true;
  if (!running) handle.destroy();
}

void TaskFrame::Bind(Owner& to) {
  if (to.Ended()) {
    ended = true;
    return;
  }
  owner = &to;
  next = to.m_tasks;
  if (next) next->previous = this;
  to.m_tasks = this;
}

void TaskFrame::Unbind() {
  if (!owner) return;
  (previous ? previous->next : owner->m_tasks) = next;
  if (next) next->previous = previous;
  owner = nullptr;
  next = previous = nullptr;
}

const char* Ended::what() const noexcept { return "the awaited task has ended"; }

TaskState::TaskState() = default;

namespace {
bool IsOurMistake(const std::exception_ptr& failure) {
  try {
    std::rethrow_exception(failure);
  } catch (const std::logic_error&) {
    return true;
  } catch (...) {
    return false;
  }
}
}  // namespace

TaskState::~TaskState() {
  if (!failure || seen) return;
  if (left && !IsOurMistake(failure))  // such as a broken connection; this concerned only those who have gone
    LogInfo("{} failed when nobody waited any more: {}", name, FailureText(failure));
  else
    ReportFailure(failure, name + " that nobody waits for");
}

void TaskState::Finish() {
  done = true;
  if (!waiters.empty()) MainLoop::Get().Finished(shared_from_this());
}

void TaskState::Rethrow() {
  seen = true;
  if (ended) throw Ended{};
  if (failure) std::rethrow_exception(failure);
}

void TaskState::Leave(TaskWaiter* waiter) { left |= std::erase(waiters, waiter) > 0; }

void TaskState::Stop() {
  if (done) return;
  if (!frame) {  // it isn't a coroutine's, so nobody will finish it
    ended = true;
    Finish();
  } else {
    frame->Stop();
  }
}

bool Pause::Sleep() {
  m_frame->running = false;
  if (!m_frame->ended) return true;
  m_frame->handle.destroy();
  return false;
}

void Pause::Resume() {
  m_frame->running = true;
  m_frame->handle.resume();
}
