#include "game/app/states/CONTENT_UPDATE_GameManagerState.h"

#include "game/app/ClientStateMachine.h"

void CONTENT_UPDATE_GameManagerState::OnEnter() {
  GameEvents().OnGameLoadingMilestoneEvent(LoadingMilestones::CONTENT_UPDATE);
  machine().GoToState(GameStateTag::LOAD_GAME_ASSETS);
}
