#pragma once
#include "game/contracts/IOnlineService.h"
#include "game/records/player/SeasonData.h"

enum class RankingKind { HallOfFame, Global, Friends, Personal };
ENUM(RankingKind, HallOfFame, Global, Friends, Personal)

/// Who is how famous, as the backend knows it.
class IRankings {
 public:
  virtual ~IRankings() = default;
  virtual Task<OnlineAnswer<std::vector<LeaderboardEntry>>> GetPlayers(RankingKind kind) = 0;
  /// Empty when no season has ended yet.
  virtual Task<OnlineAnswer<std::vector<HallOfFameEntry>>> GetHallOfFame() = 0;
};
