#include "game/app/states/LOAD_GAME_ASSETS_GameManagerState.h"

#include "game/app/ClientStateMachine.h"
#include "game/data/GameDataManager.h"

Task<> LOAD_GAME_ASSETS_GameManagerState::LoadAssets() {
  bool loaded = co_await GameDataManager::Instance().LoadGameAssets();
  if (!IsCurrentState()) co_return;
  if (loaded) {
    GameEvents().OnGameLoadingMilestoneEvent(LoadingMilestones::GAME_ASSETS);
    machine().NotifyDataAndSystemsReady(GameStatusCode::OK);
  } else {
    machine().NotifyDataAndSystemsReady(GameStatusCode::ASSETS_ERROR);
    machine().GoToState(GameStateTag::ERROR);
  }
}
