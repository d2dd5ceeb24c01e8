#pragma once
#include "game/app/GameManagerState.h"

/// The last state of the start-up: loads the definitions that the content adds, and says that everything is ready.
class LOAD_GAME_ASSETS_GameManagerState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::LOAD_GAME_ASSETS; }

 private:
  void OnEnter() override { LoadAssets().Forget(); }
  Task<> LoadAssets();
};
