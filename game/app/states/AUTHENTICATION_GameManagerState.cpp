#include "game/app/states/AUTHENTICATION_GameManagerState.h"

#include "engine/base/Log.h"
#include "game/app/ClientStateMachine.h"

Task<> AUTHENTICATION_GameManagerState::LogIn() {
  if (!m_userData->SessionToken.empty()) {
    OnLoggedIn(m_userData->SessionToken);
    co_return;
  }
  OnlineAnswer<std::string> answer = co_await m_onlineService->ClientAuthenticate();
  if (!IsCurrentState()) co_return;
  if (answer)
    OnLoggedIn(answer.result);
  else
    machine().NotifyDataAndSystemsReady(GameStatusCode::AUTH_ERROR);
}

void AUTHENTICATION_GameManagerState::OnLoggedIn(std::string sessionToken) {
  LogInfo("Authentication successful");
  const OnlinePlayerInfo& player = m_onlineService->PlayerInfo();
  m_userData->SessionToken = std::move(sessionToken);
  m_userData->SetDisplayName(player.DisplayName);
  m_userData->BecomePlayer(player.PlayerId);
  m_userData->isAnonymousLogin = player.Email.empty();
  m_userData->SetEmailAddr(player.Email);
  machine().analytics().Initialize(player.PlayerId).Forget();
  m_currentProgress = 1;
  bool again = machine().loadingProgressReporter().HasReached(LoadingMilestones::AUTHENTICATED);  // the first session was refused
  if (!again) GameEvents().OnGameLoadingMilestoneEvent(LoadingMilestones::AUTHENTICATED);
  machine().GoToState(GameStateTag::CLIENT_GAMEDATA_RETRIEVAL);
}
