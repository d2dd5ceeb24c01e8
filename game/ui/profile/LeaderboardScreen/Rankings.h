#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IOnlineService.h"
#include "game/records/player/SeasonData.h"

enum class RankingKind { HallOfFame, Global, Friends, Personal };
ENUM(RankingKind, HallOfFame, Global, Friends, Personal)

/// Loads the rankings by fame from the backend.
class IRankings {
 public:
  virtual ~IRankings() = default;
  virtual Task<OnlineAnswer<std::vector<LeaderboardEntry>>> GetPlayers(RankingKind kind) = 0;
  /// Is an empty list if no season has ended yet.
  virtual Task<OnlineAnswer<std::vector<HallOfFameEntry>>> GetHallOfFame() = 0;
};

/// Asks the backend each time, and keeps nothing.
class Rankings : public Owner, public IRankings {
 public:
  using Interfaces = Implements<IRankings>;
  Task<OnlineAnswer<std::vector<LeaderboardEntry>>> GetPlayers(RankingKind kind) override;
  Task<OnlineAnswer<std::vector<HallOfFameEntry>>> GetHallOfFame() override;

 private:
  Ref<IOnlineService> m_onlineService;
  DESCRIBE(Rankings, Nothing, INJECTED(m_onlineService))
};
