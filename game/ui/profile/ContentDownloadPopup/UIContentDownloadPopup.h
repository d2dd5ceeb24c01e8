#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Slider.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/profile/ContentDownloadPopup/ContentDownloadController.h"

/// Asks whether new content shall be downloaded, and then shows the progress. It closes half a second after the end.
class UIContentDownloadPopup : public Screen {
 public:
  void StartDownload();

 protected:
  void OnAwake() override;
  Task<> OnOpen() override;
  void OnUpdate(float) override;

 private:
  Task<> Hide();
  Ref<Label> m_message, m_progressText;
  Ref<Slider> m_progressImage;
  Ref<Object> m_downloadButton, m_downloadBar;
  float m_lastProgressValue = 0;  // keeps the bar from going back during a download
  Ref<UIContentDownloadPopupModel> m_model;
  COMPONENT(UIContentDownloadPopup, Screen,
            FIELDS(m_message, m_progressText, m_progressImage, m_downloadButton, m_downloadBar) INJECTED(m_model)
                CALLS(StartDownload))
};
