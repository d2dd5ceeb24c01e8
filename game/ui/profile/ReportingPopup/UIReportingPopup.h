#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/InputField.h"
#include "game/base/AudioManager.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/profile/ReportingPopup/ReportingManager.h"

/// Lets players report a problem. Their text stays until the report has arrived.
class UIReportingPopup : public Screen {
 public:
  static constexpr size_t minSummaryLength = 10, minDescriptionLength = 20;
  static bool IsValidEmail(std::string_view text);
  void OnSubmitButtonClicked();

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  Task<> SubmitUserReport();
  void ShowError(const char* key, const Ref<InputField>& field);
  void SetBusy(bool isBusy);

  Ref<InputField> SummaryInput, DescriptionInput, EmailInput;
  Ref<Label> ErrorMessage;
  Ref<Object> m_submit, SubmittingPopup;
  Ref<Image> ThumbnailViewer;
  Ref<ReportingManager> m_reports;
  Ref<UIReportingPopupModel> m_model;
  Ref<ToastController> m_toasts;
  Ref<AudioManager> m_audio;
  COMPONENT(UIReportingPopup, Screen,
            FIELDS(SummaryInput, DescriptionInput, EmailInput, ErrorMessage, m_submit, SubmittingPopup, ThumbnailViewer)
                INJECTED(m_reports, m_model, m_toasts, m_audio) CALLS(OnSubmitButtonClicked))
};
