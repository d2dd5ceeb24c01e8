#include "game/ui/profile/ReportingPopup/UIReportingWays.h"

#include "engine/device/Prefs.h"
#include "engine/input/Input.h"
#include "game/base/DataKeys.h"
#include "game/base/GameConfig.h"
#include "game/base/GameEvents.h"

void UIReportingWays::OnStart() {
  GameEvents().TryShowingUserReportPopup.Connect(this, [this] { Open(false); });
  GameConfig::UserConfigLoadedToPlayerPrefsEvent.Connect(this, [this] { ReadConfiguration(); });
  ReadConfiguration();
}

void UIReportingWays::ReadConfiguration() {
  shouldShowReportButton = Prefs().GetInt(SHOW_REPORT_BUTTON_KEY) == 1;
  m_reports->ReConfigure();
}

void UIReportingWays::OnUpdate(float) {
  UserReportButton->SetActive(shouldShowReportButton && !m_model->isShown);
  if (Keys(KeyCode('b')).pressed && Keys(KeyCode::Shift).held && Keys(KeyCode::Alt).held) Open(true);
}

/// Does nothing while the popup is open, as the picture would only show the popup.
Task<> UIReportingWays::Prepare(bool takeScreenshot) {
  if (m_model->isShown) co_return;
  std::optional<UserReport> report = co_await m_reports->CreateUserReport("Custom", takeScreenshot);
  if (!report) co_return;
  if (m_model->isShown) {  // the popup was opened in another way meanwhile, so this picture isn't used
    m_model->Thumbnail = {};
    co_return;
  }
  m_model->CurrentUserReport = std::move(report);
  m_popupManager->OpenPopup("ReportingPopup").Forget();
}
