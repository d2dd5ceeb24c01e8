#include "game/app/watchers/StuckInLoadScreenWatcher.h"

#include "engine/base/Log.h"
#include "game/app/GameManager.h"
#include "game/contracts/AnalyticsEvents.h"

/// Only switches the watcher on while the game loads, so that it costs no time in the menu and in battles.
void StuckInLoadScreenWatcher::OnStart() {
  object->Get<GameManager>()->OnStateChanged.Connect(
      this, [this](GameStateTag, GameStateTag now) { SetEnabled(now <= GameStateTag::LOAD_GAME_ASSETS); });
}

void StuckInLoadScreenWatcher::OnUpdate(float) {
  GameManager& manager = *object->Get<GameManager>();
  GameStateTag state = manager.CurrentState();
  if (state == GameStateTag::NOSTATE || state > GameStateTag::LOAD_GAME_ASSETS) return;
  float progress = manager.LoadingProgress();
  if (std::exchange(m_lastLoadingProgressValue, progress) != progress) m_lastLoadingProgressChangeTime = Time().game;
  if (progress == m_lastAlertedValue || Time().game - m_lastLoadingProgressChangeTime <= stuckTimeThresoldInSeconds) return;
  std::string milestone(NameOf(manager.machine().loadingProgressReporter().GetMilestone()));
  LogInfo("Detected stuck in LoadScreen at {}% ({}). Analytics event will be generated.", progress * 100, milestone);
  AnalyticsEvents().LoadingStuck(milestone, progress);
  m_lastAlertedValue = progress;
}
