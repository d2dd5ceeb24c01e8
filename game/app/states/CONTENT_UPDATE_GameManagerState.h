#pragma once
#include "game/app/GameManagerState.h"

/// Passes on: this client downloads no content while it starts.
class CONTENT_UPDATE_GameManagerState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::CONTENT_UPDATE; }

 private:
  void OnEnter() override;
};
