#include "game/ui/profile/ReportingPopup/UIReportingPopup.h"

#include "engine/animation/Tween.h"
#include "engine/base/Text.h"
#include "game/base/AudioManager.h"
#include "game/data/LocalizationManager.h"

bool UIReportingPopup::IsValidEmail(std::string_view text) {
  size_t at = text.find('@');
  return at != text.npos && at > 0 && at + 1 < text.size() && text.find('@', at + 1) == text.npos &&
         text.find_first_of(" <>()[],;:\"\\") == text.npos;
}

Task<> UIReportingPopup::OnOpen() {
  ErrorMessage->SetText("");
  SetBusy(false);
  m_model->isShown = true;
  ThumbnailViewer->object->SetActive(bool(m_model->Thumbnail));
  if (m_model->Thumbnail) ThumbnailViewer->SetSprite(m_model->Thumbnail);
  return DoneTask();
}

/// The next report needs a new log and a new picture. Only the player's text stays.
void UIReportingPopup::OnClose() {
  if (!m_model) return;
  m_model->CurrentUserReport.reset();
  m_model->Thumbnail = {};
  m_model->isShown = false;
}

void UIReportingPopup::SetBusy(bool isBusy) {
  m_submit->SetActive(!isBusy);
  SubmittingPopup->SetActive(isBusy);
}

/// Shows an error, and shakes the field that is wrong.
void UIReportingPopup::ShowError(const char* key, const Ref<InputField>& field) {
  ErrorMessage->SetText(GetLocalizedValue(key));
  m_audio->PlayOneShot("SkillUnavailable");
  Ref<Object> shaken = field->object;
  Tween(*this, 0, 1, 0.4f, [=](float t) {
    shaken->transform.SetLocalRotation(TurnAbout({0, 0, 1}, std::sin(t * 25) * (1 - t) * 1.5f));
  });
}

void UIReportingPopup::OnSubmitButtonClicked() {
  if (ToUtf16(SummaryInput->text()).size() < minSummaryLength) return ShowError("report_summaryTooShort", SummaryInput);
  if (ToUtf16(DescriptionInput->text()).size() < minDescriptionLength)
    return ShowError("report_descriptionTooShort", DescriptionInput);
  if (!IsValidEmail(EmailInput->text())) return ShowError("report_invalidMail", EmailInput);
  SubmitUserReport().Forget();
}

Task<> UIReportingPopup::SubmitUserReport() {
  ErrorMessage->SetText("");
  SetBusy(true);
  std::optional<UserReport> report = m_model->CurrentUserReport;
  if (!report) report = co_await m_reports->CreateUserReport("Custom", false);
  bool isSent = false;
  if (report) {
    report->Summary = SummaryInput->text();
    ReportingManager::SetDescription(*report, DescriptionInput->text());
    isSent = co_await m_reports->SubmitUserReport(std::move(*report));
  }
  SetBusy(false);
  if (!isSent) {
    ErrorMessage->SetText(GetLocalizedValue("report_failed"));
    co_return;
  }
  SummaryInput->Show("");
  DescriptionInput->Show("");
  m_toasts->ShowToast(GetLocalizedValue("report_sent"));
  TriggerClose();
}
