#pragma once
#include <gtest/gtest.h>
#include <string>
#include <string_view>
#include <vector>

/// Every test program's main: a warning or error in the log fails the test in which it appears,
/// unless the test announced it.
///
///   ExpectLog("unknown race");   // before the lines come; each fits one or more lines, and must fit at least one
void ExpectLog(std::string text);

/// All lines logged since the test began, whatever their level.
std::vector<std::string> LoggedLines();
