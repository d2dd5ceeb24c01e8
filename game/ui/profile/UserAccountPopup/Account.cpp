#include "game/ui/profile/UserAccountPopup/Account.h"

#include "engine/base/Log.h"
#include "engine/device/Alert.h"
#include "engine/device/Device.h"
#include "engine/device/Prefs.h"
#include "game/base/DataUtils.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/contracts/IGameManager.h"
#include "game/contracts/IRegistration.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MainMenuManager.h"

std::string Account::GenerateUsername(const std::string& email) {
  constexpr size_t longest = 20;
  return CalculateMD5Hash(email).substr(0, longest);
}

/// Tells the player why the game will start again with the old account.
Task<> Account::TellThatNothingIsLinked() {
  std::vector<std::string> buttons{GetLocalizedValue("dialog_ok")};
  Task<int> told = Alert(GetLocalizedValue("account_title"), GetLocalizedValue("account_not_linked"), buttons);
  co_await First(told);  // also goes on if the alert was closed without an answer
}

Task<OnlineOutcome> Account::LogIn(std::string email, std::string password) {
  OnlineOutcome loggedIn = co_await m_onlineService->LoginWithEmail(email, password);
  LogInfo("Login: {}", loggedIn ? "True" : "False");
  if (!loggedIn) co_return loggedIn;
  m_userData->ClearSessionToken();  // comes first, as the game may also begin anew because the connection is lost
  Task<OnlineOutcome> linking = m_onlineService->LinkDeviceID(DeviceModel(), DeviceId());
  Task<> over = All(linking);
  // From now on nothing can be asked for the game that still shows.
  co_await m_loadingCover->ShowLoadingCoverWhile(key(), over, [](std::exception_ptr) {});
  if (OnlineOutcome linked = linking.Get(); !linked) {
    LogError("Error Linking device: {}", NameOf(linked.error));
    co_await TellThatNothingIsLinked();
  }
  m_socialClient->Disconnect();
  TheGameManager().RestartGame();
  co_return loggedIn;
}

Task<OnlineOutcome> Account::Register(std::string email, std::string password) {
  Prefs().Set(AddressGemsKey(m_userData->PlayerId), 1);  // comes first, as the answer may be lost
  OnlineOutcome added = co_await m_onlineService->AddUsernamePassword(GenerateUsername(email), email, password);
  if (added.error == OnlineServiceErrorCode::AccountAlreadyLinked) {  // the answers to an earlier try were lost
    auto known = co_await m_onlineService->GetPlayerCombinedInfo(m_userData->PlayerId, {.GetUserAccountInfo = true});
    added = known;
    if (known && known.result.AccountInfo) email = known.result.AccountInfo->Email;
  }
  if (!added) {
    LogInfo("Register: False");
    co_return added;
  }
  m_userData->SetEmailAddr(email);
  m_userData->isAnonymousLogin = false;
  MainMenuManager::OnPlayerRegisteredEvent();
  AnalyticsEvents().Registration();
  co_return added;
}

void Account::LogOut() { TheGameManager().UnlinkAccountAndRestart(); }
