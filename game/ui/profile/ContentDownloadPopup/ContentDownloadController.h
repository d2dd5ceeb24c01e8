#pragma once
#include "game/base/GameEvents.h"
#include "game/base/Injector.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// New content that was announced.
struct UIContentDownloadPopupModel : Owner {
  int m_totalKBytesToDownload = 0;
  Ref<IDownloadProgressReporter> m_downloadProgressReporter;  // may be none
};

/// Offers new content as soon as it is announced.
class ContentDownloadController : public Owner {
 public:
  ContentDownloadController() {
    GameEvents().OnContentUpdateAvailable.Connect(this, [this](int kilobytes, Ref<IDownloadProgressReporter> reporter) {
      m_model->m_totalKBytesToDownload = kilobytes;
      m_model->m_downloadProgressReporter = reporter;
      m_popupManager->OpenPopup("ContentDownloadPopup").Forget();
    });
  }

 private:
  Ref<UIContentDownloadPopupModel> m_model;
  Ref<IPopupManager> m_popupManager;
  DESCRIBE(ContentDownloadController, Nothing, INJECTED(m_model, m_popupManager))
};
