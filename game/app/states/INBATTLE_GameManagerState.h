#pragma once
#include "game/app/GameManagerState.h"

/// The state during a battle. At its end the game ends the connection, and returns to the menu through the whole start-up.
class INBATTLE_GameManagerState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::IN_BATTLE; }
  void StopClient() override;
  void OnStopClient() override;

 private:
  void OnEnter() override;
  void OnExit() override;
};
