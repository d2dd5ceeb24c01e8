#pragma once
#include "game/app/GameManagerState.h"

/// The state after a failed start or a lost connection. It tells the player the reason. Only a restart leaves it.
class ERROR_GameManagerState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::ERROR; }

 private:
  void OnEnter() override;
  Task<> AskToRestart(std::string title, std::string message);
  Task<> AskToUpdate();
  std::string NetworkErrorMessage() const;
};
