#pragma once
#include "game/app/GameManagerState.h"

/// Where every failed start and every lost connection ends. Tells the player why; a restart is the only way out.
class ERROR_GameManagerState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::ERROR; }

 private:
  void OnEnter() override;
  Task<> AskToRestart(std::string title, std::string message);
  Task<> AskToUpdate();
  std::string NetworkErrorMessage() const;
};
