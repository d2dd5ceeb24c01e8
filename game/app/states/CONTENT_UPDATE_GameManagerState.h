#pragma once
#include "game/app/GameManagerState.h"
#include "game/base/GameEvents.h"

/// Would download new content. This client has no updater, so it goes on to the next state at once.
class CONTENT_UPDATE_GameManagerState : public GameManagerStateBase, public IDownloadProgressReporter {
 public:
  GameStateTag Tag() const override { return GameStateTag::CONTENT_UPDATE; }
  float GetDownloadProgress() const override { return m_contentUpdater ? m_contentUpdater->GetDownloadProgress() : 0; }

 private:
  void OnEnter() override;
  Ref<IDownloadProgressReporter> m_contentUpdater;  // is always null in this client
};
