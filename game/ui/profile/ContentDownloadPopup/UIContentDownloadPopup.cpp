#include "game/ui/profile/ContentDownloadPopup/UIContentDownloadPopup.h"

#include <algorithm>

#include "engine/base/Waits.h"
#include "game/data/LocalizationManager.h"

void UIContentDownloadPopup::OnAwake() {
  GameEvents().OnContentUpdated.Connect(this, [this] { Hide().Forget(); });
}

Task<> UIContentDownloadPopup::OnOpen() {
  int megabytes = std::max(1, RoundToInt(float(m_model->m_totalKBytesToDownload) / 1000));
  m_message->SetText(GetLocalizedValueFormat("ContentUpdateMessage", megabytes));
  m_downloadButton->SetActive(true);
  m_downloadBar->SetActive(false);
  return DoneTask();
}

void UIContentDownloadPopup::StartDownload() {
  m_downloadButton->SetActive(false);
  m_downloadBar->SetActive(true);
  m_lastProgressValue = 0;
  GameEvents().OnTryToDownloadContent();
}

void UIContentDownloadPopup::OnUpdate(float) {
  if (!m_downloadBar->IsActive()) return;
  Ref<IDownloadProgressReporter>& reporter = m_model->m_downloadProgressReporter;
  m_lastProgressValue = std::max(m_lastProgressValue, reporter ? reporter->GetDownloadProgress() : 0);
  m_progressText->SetText(FormatNumber(m_lastProgressValue * 100, "n2") + "%");
  m_progressImage->Show(m_lastProgressValue);
}

Task<> UIContentDownloadPopup::Hide() {
  co_await Milliseconds(500);
  m_model->m_downloadProgressReporter = {};
  m_downloadBar->SetActive(false);
  TriggerClose();
}
