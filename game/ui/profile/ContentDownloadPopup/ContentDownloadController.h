#pragma once
#include "game/base/GameEvents.h"
#include "game/base/Injector.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// What is known about the new content.
struct UIContentDownloadPopupModel : Owner {
  int m_totalKBytesToDownload = 0;
  Ref<IDownloadProgressReporter> m_downloadProgressReporter;  // may be empty
};

/// Opens the popup as soon as there is new content.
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
