#pragma once
#include "game/app/GameManagerState.h"
#include "game/contracts/IMatchmakingService.h"

/// Asks the matchmaker whether this version of the client may still play.
class SYSTEM_AVAILABILITY_CHECK_GameManagerState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::SYSTEM_AVAILABILITY_CHECK; }
  void InjectFrom(Injector& injector) override { injector.Inject(*this); }

 private:
  void OnEnter() override { CheckVersion().Forget(); }
  Task<> CheckVersion();
  GameStatusCode StatusOf(const ClientCheckVersionResponse& response) const;
  void OnSystemAvailabilityChecked(GameStatusCode status);

  Ref<IMatchmakingService> m_matchmakingService;
  DESCRIBE(SYSTEM_AVAILABILITY_CHECK_GameManagerState, Nothing, INJECTED(m_matchmakingService))
};
