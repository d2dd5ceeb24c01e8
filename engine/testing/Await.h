#pragma once
#include <stdexcept>

#include "engine/base/MainLoop.h"
#include "engine/base/Task.h"

/// Runs the main loop until a task is done, and gives its result or throws its exception. Sockets and other threads get the time
/// that they need. If the task waits for time to pass, that passes at once, in frames of a second.
template <class T> T Await(const Task<T>& task) {
  MainLoop& loop = MainLoop::Get();
  while (!task.Done()) {
    auto idle = [&] { return task.Done() || loop.WaitingCount() > 0; };
    if (!loop.RunUntil(idle, 30)) throw std::runtime_error("the awaited task doesn't end");
    if (!task.Done()) loop.RunFrame(1);
  }
  return task.Get();
}
