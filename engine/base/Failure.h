#pragma once
#include <exception>
#include <string>
#include <string_view>

/// The message of an exception, for the log.
std::string FailureText(const std::exception_ptr& failure);

/// Logs an exception that nobody else handles, as of a callback or a forgotten task, so that the caller can go on.
void ReportFailure(const std::exception_ptr& failure, std::string_view where);
