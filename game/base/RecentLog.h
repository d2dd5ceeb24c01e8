#pragma once
#include <string>

/// The last lines of all logs, kept in memory for a player's report: the log's file only exists where a setting asks for it.
void KeepRecentLog();
std::string RecentLog();
