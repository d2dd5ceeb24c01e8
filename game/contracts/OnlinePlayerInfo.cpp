#include "game/contracts/OnlinePlayerInfo.h"

#include "game/base/DataKeys.h"

std::vector<StatisticsData> OnlinePlayerInfo::GetStatisticsDataArray() const {
  return {{Wins, {}, "Wins"},
          {Loses, {}, "Loses"},
          {Fame, {}, FAME_KEY},
          {Fame, {}, FAME_HIDDEN_KEY},
          {CompMatchesWonToday, {}, COMPETITIVE_MATCHES_WON_TODAY_KEY},
          {ArenaLevel, {}, ARENA_LEVEL_KEY},
          {CurrentLoseStreak, {}, "CurrentLoseStreak"},
          {CurrentWinStreak, {}, "CurrentWinStreak"}};
}
