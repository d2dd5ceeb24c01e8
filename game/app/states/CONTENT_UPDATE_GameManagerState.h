#pragma once
#include "game/app/GameManagerState.h"
#include "game/base/GameEvents.h"

/// Passes on: this client downloads no content while it starts. With an updater it tells how far the download is.
class CONTENT_UPDATE_GameManagerState : public GameManagerStateBase, public IDownloadProgressReporter {
 public:
  GameStateTag Tag() const override { return GameStateTag::CONTENT_UPDATE; }
  float GetDownloadProgress() const override { return m_contentUpdater ? m_contentUpdater->GetDownloadProgress() : 0; }

 private:
  void OnEnter() override;
  Ref<IDownloadProgressReporter> m_contentUpdater;  // none in this client
};
