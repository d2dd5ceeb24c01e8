#pragma once
#include <optional>

#include "game/contracts/LastSeasonsFameList.h"

struct StatisticsData {
  int Value = 0;
  std::optional<uint32_t> Version;
  std::string Name;
  DESCRIBE(StatisticsData, Nothing, FIELDS(Value, Version, Name))
};

/// A player's summary.
struct OnlinePlayerInfo {
  std::string DisplayName;
  std::string PlayerId;
  std::string Email;  // empty for an account that only its device knows
  ::LastSeasonsFameList LastSeasonsFameList;
};
