#include "game/app/states/ERROR_GameManagerState.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/Alert.h"
#include "game/app/GameManager.h"
#include "game/base/StorePage.h"
#include "game/data/LocalizationManager.h"

namespace {
std::string Localized(const std::string& key) { return LocalizationManager::Instance().GetLocalizedValue(key); }

/// Gives the key of the text with the reason. If a start has failed, there may be no network error.
std::string ReasonFor(GameStatusCode status, NetErrorCode netError) {
  if (netError == NetErrorCode::SUCCESS && status == GameStatusCode::NETWORK_ERROR) netError = NetErrorCode::FAILED_TO_CONNECT;
  if (netError == NetErrorCode::SUCCESS && status == GameStatusCode::DATA_ERROR) netError = NetErrorCode::DATA_RETRIEVE_ERROR;
  if (netError == NetErrorCode::SUCCESS) netError = NetErrorCode::UNKNOWN;
  return "NET_ERR_" + std::string(NameOf(netError));
}
}  // namespace

void ERROR_GameManagerState::OnEnter() {
  GameStatusCode status = machine().GetLastError();
  NetErrorCode netError = machine().GetLastNetError();
  LogError("ERROR_GameManagerState: OnEnter: {} - {}", NameOf(status), NameOf(netError));
  GameEvents().ClientShowsErrorPopup();
  if (machine().manager().client().IsActive()) machine().manager().StopClient();

  if (status == GameStatusCode::OUTDATED_ERROR)
    AskToUpdate().Forget();
  else if (status == GameStatusCode::NO_SERVERS_ERROR)
    AskToRestart("MAINTENANCE_TITLE", Localized("MAINTENANCE_MSG")).Forget();
  else if (status == GameStatusCode::SYSTEM_UPDATING_ERROR)
    AskToRestart("UPDATING_TITLE", Localized("UPDATING_MSG")).Forget();
  else if (netError == NetErrorCode::DISCONNECTED_IN_BACKGROUND)
    machine().RestartGame();
  else
    AskToRestart("NET_ERR", NetworkErrorMessage()).Forget();
}

std::string ERROR_GameManagerState::NetworkErrorMessage() const {
  GameStatusCode status = machine().GetLastError();
  NetErrorCode netError = machine().GetLastNetError();
  return FormatText("{0} (code: {1} - {2})", Localized(ReasonFor(status, netError)), int(netError), int(status));
}

Task<> ERROR_GameManagerState::AskToRestart(std::string title, std::string message) {
  std::vector<std::string> buttons{Localized("RetryButton_Text")};
  co_await Alert(Localized(title), message, buttons);
  LogInfo("ERROR_GameManagerState: OnComplete called ");
  machine().RestartGame();
}

/// Shows the alert again each time the player returns from the store without the new version.
Task<> ERROR_GameManagerState::AskToUpdate() {
  std::vector<std::string> buttons{Localized("UPDATE_BTN")};
  while (true) {
    co_await Alert(Localized("UPDATE_TITLE"), Localized("UPDATE_MSG"), buttons);
    OpenStorePage();
  }
}
