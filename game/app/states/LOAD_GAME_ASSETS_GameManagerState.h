#pragma once
#include "game/app/GameManagerState.h"
#include "game/contracts/ISocialClientService.h"
#include "game/data/UserData.h"

/// Loads the definitions that content adds, and reports the chain's end.
class LOAD_GAME_ASSETS_GameManagerState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::LOAD_GAME_ASSETS; }
  void InjectFrom(Injector& injector) override { injector.Inject(*this); }

 private:
  void OnEnter() override;
  Task<> LoadAssets();

  Ref<ISocialClientService> m_socialClientService;
  Ref<UserData> m_userData;
  DESCRIBE(LOAD_GAME_ASSETS_GameManagerState, Nothing, INJECTED(m_socialClientService, m_userData))
};
