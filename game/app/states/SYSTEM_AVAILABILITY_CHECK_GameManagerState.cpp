#include "game/app/states/SYSTEM_AVAILABILITY_CHECK_GameManagerState.h"

#include "engine/base/Log.h"
#include "game/app/ClientStateMachine.h"

Task<> SYSTEM_AVAILABILITY_CHECK_GameManagerState::CheckVersion() {
  GameStatusCode status = GameStatusCode::NETWORK_ERROR;
  try {
    ClientCheckVersionResponse response = co_await m_matchmakingService->CheckClientVersion();
    status = StatusOf(response);
  } catch (const std::exception& failure) {
    LogError("Network error checking version with matchmaker: {}", failure.what());
  }
  if (IsCurrentState()) OnSystemAvailabilityChecked(status);
}

GameStatusCode SYSTEM_AVAILABILITY_CHECK_GameManagerState::StatusOf(const ClientCheckVersionResponse& response) const {
  if (response.status != ClientCheckVersionStatus::OK)
    LogError("Network error checking version with matchmaker: {}, response.maxServerVersion: {}", NameOf(response.status),
             response.maxServerVersionComplete);
  switch (response.status) {
    case ClientCheckVersionStatus::NO_SERVERS: return GameStatusCode::NO_SERVERS_ERROR;
    case ClientCheckVersionStatus::OK: return machine().HadDataError ? GameStatusCode::DATA_ERROR : GameStatusCode::OK;
    case ClientCheckVersionStatus::OUTDATED: return GameStatusCode::OUTDATED_ERROR;
    case ClientCheckVersionStatus::TOO_NEW: return GameStatusCode::TOO_NEW_ERROR;
    case ClientCheckVersionStatus::INCORRECT_REQUEST: LogError("Data request error checking version with matchmaker"); break;
  }
  return GameStatusCode::NETWORK_ERROR;
}

void SYSTEM_AVAILABILITY_CHECK_GameManagerState::OnSystemAvailabilityChecked(GameStatusCode status) {
  LogInfo("[OnSystemAvailabilityChecked] Code: {}", NameOf(status));
  if (status != GameStatusCode::OK) {
    machine().SetLastError(status, machine().GetLastNetError());
    machine().GoToState(GameStateTag::ERROR);
    return;
  }
  m_currentProgress = 1;
  GameEvents().OnGameLoadingMilestoneEvent(LoadingMilestones::SYSTEM_AVAILABILITY_CHECKED);
  machine().GoToState(GameStateTag::CONTENT_UPDATE);
}
