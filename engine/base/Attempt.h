#pragma once
#include <optional>

#include "engine/base/Log.h"
#include "engine/base/Task.h"

/// Waits for a task that may fail. Then the log gets this text with the reason, and the result is empty. A task without a result
/// gives whether it has succeeded.
template <class T>
Task<std::conditional_t<std::is_void_v<T>, bool, std::optional<T>>> Attempt(Task<T> task, std::string complaint) {
  try {
    if constexpr (std::is_void_v<T>) {
      co_await task;
      co_return true;
    } else {
      co_return co_await task;
    }
  } catch (const std::exception& failure) {
    LogInfo("{}: {}", complaint, failure.what());
  }
  co_return {};
}
