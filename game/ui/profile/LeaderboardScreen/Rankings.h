#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IRankings.h"

/// Asks the backend; nothing is kept here.
class Rankings : public Owner, public IRankings {
 public:
  using Interfaces = Implements<IRankings>;
  Task<OnlineAnswer<std::vector<LeaderboardEntry>>> GetPlayers(RankingKind kind) override;
  Task<OnlineAnswer<std::vector<HallOfFameEntry>>> GetHallOfFame() override;

 private:
  Ref<IOnlineService> m_onlineService;
  DESCRIBE(Rankings, Nothing, INJECTED(m_onlineService))
};
