#pragma once
#include "game/app/GameManagerState.h"
#include "game/contracts/IOnlineService.h"
#include "game/data/UserData.h"

/// Logs the player in, or uses the session of an earlier login.
class AUTHENTICATION_GameManagerState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::AUTHENTICATION; }
  void InjectFrom(Injector& injector) override { injector.Inject(*this); }

 private:
  void OnEnter() override { LogIn().Forget(); }
  Task<> LogIn();
  void OnLoggedIn(std::string sessionToken);

  Ref<IOnlineService> m_onlineService;
  Ref<UserData> m_userData;
  DESCRIBE(AUTHENTICATION_GameManagerState, Nothing, INJECTED(m_onlineService, m_userData))
};
