#pragma once
#include "game/app/GameManagerState.h"

/// Loads the definitions that content adds, and reports the chain's end.
class LOAD_GAME_ASSETS_GameManagerState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::LOAD_GAME_ASSETS; }

 private:
  void OnEnter() override { LoadAssets().Forget(); }
  Task<> LoadAssets();
};
