/*
 * Rethrows a stored exception to read its message, as an exception_ptr can't be looked into
 * directly; null and other types get a fixed text.
 */
#include "engine/base/Failure.h"

#include "engine/base/Log.h"

std::string FailureText(const std::exception_ptr& failure) {
  if (!failure) return "no failure";
  try {
    std::rethrow_exception(failure);
  } catch (const std::exception& exception) {
    return exception.what();
  } catch (...) {
    return "an unknown failure";
  }
}

void ReportFailure(const std::exception_ptr& failure, std::string_view where) {
  LogError("{} failed: {}", where, FailureText(failure));
}
