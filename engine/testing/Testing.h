#pragma once
#include <gtest/gtest.h>
#include <string>
#include <string_view>
#include <vector>

/// Announces a warning or an error. Any other one in the log fails the test.
///
///   ExpectLog("unknown race");   // comes before the log line, which contains this text; without such a line the test fails
void ExpectLog(std::string text);

/// All lines of the log since the test began.
std::vector<std::string> LoggedLines();
