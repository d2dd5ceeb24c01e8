#pragma once
#include "game/app/GameManagerState.h"

/// A battle runs. A disconnection that was asked for leads back to the menu, through the whole start-up chain.
class INBATTLE_GameManagerState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::IN_BATTLE; }
  void StopClient() override;
  void OnStopClient() override;

 private:
  void OnEnter() override;
  void OnExit() override;
};
