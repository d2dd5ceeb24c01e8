#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Slider.h"
#include "game/ui/framework/screens/Screen.h"

/// Offers new content, then shows how much of it is there.
class UIContentDownloadPopup : public Screen {
 public:
  void StartDownload();
  /// From 0 to 1; never back within one download.
  void ShowProgress(float progress);

 protected:
  Task<> OnOpen() override;

 private:
  Ref<Label> m_message, m_progressText;
  Ref<Slider> m_progressImage;
  Ref<Object> m_downloadButton, m_downloadBar;
  float m_lastProgressValue = 0;
  COMPONENT(UIContentDownloadPopup, Screen,
            FIELDS(m_message, m_progressText, m_progressImage, m_downloadButton, m_downloadBar) CALLS(StartDownload))
};
