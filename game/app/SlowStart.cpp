#include "game/app/SlowStart.h"

#include "engine/base/Log.h"
#include "game/app/GameManager.h"
#include "game/base/LoadingScreenManager.h"

void SlowStart::OnUpdate(float seconds) {
  constexpr float patience = 30;  // in seconds; usually a start takes two
  bool hasFailed = GameManager::Instance() && GameManager::Instance()->CurrentState() == GameStateTag::ERROR;  // an alert says so
  m_waited = LoadingScreenManager::IsShown() && !hasFailed ? m_waited + seconds : 0;
  offer->SetActive(m_waited > patience);
  usual->SetActive(m_waited <= patience);
}

void SlowStart::Retry() {
  LogInfo("The player has waited long enough, and begins anew");
  m_waited = 0;
  GameManager::Instance()->RestartGame();
}
