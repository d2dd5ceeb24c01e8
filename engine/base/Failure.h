#pragma once
#include <exception>
#include <string>
#include <string_view>

/// What an exception says, for log lines.
std::string FailureText(const std::exception_ptr& failure);

/// Logs a failure that nobody catches: a callback's, a listener's, a forgotten task's. The caller goes on.
void ReportFailure(const std::exception_ptr& failure, std::string_view where);
