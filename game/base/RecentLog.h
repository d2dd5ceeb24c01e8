#pragma once
#include <string>

/// From now on keeps the last lines of the log in memory, for a player's report. A log file only exists if a setting asks for it.
void KeepRecentLog();
std::string RecentLog();
