#include "game/ui/profile/ContentDownloadPopup/UIContentDownloadPopup.h"

#include "engine/animation/Tween.h"
#include "game/data/LocalizationManager.h"

Task<> UIContentDownloadPopup::OnOpen() {
  constexpr double kilobytes = 12345;  // of the sample
  m_message->SetText(GetLocalizedValue("ContentUpdateMessage") + " (" + FormatNumber(kilobytes * 0.001, "n3") + " MB)");
  m_downloadButton->SetActive(true);
  m_downloadBar->SetActive(false);
  return DoneTask();
}

void UIContentDownloadPopup::StartDownload() {
  m_downloadButton->SetActive(false);
  m_downloadBar->SetActive(true);
  m_lastProgressValue = 0;
  Tween(*this, 0, 1, 4, [this](float progress) { ShowProgress(progress); }).Then([this] { TriggerClose(); });
}

void UIContentDownloadPopup::ShowProgress(float progress) {
  m_lastProgressValue = std::max(m_lastProgressValue, progress);
  m_progressText->SetText(FormatNumber(m_lastProgressValue * 100, "n2") + "%");
  m_progressImage->Show(m_lastProgressValue);
}
