#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/InputField.h"
#include "game/contracts/IProblemReports.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/screens/Screen.h"

/// A player tells of a problem.
class UIReportingPopup : public Screen {
 public:
  static constexpr size_t minSummaryLength = 10, minDescriptionLength = 20;
  static bool IsValidEmail(std::string_view text);
  void OnSubmitButtonClicked();

 protected:
  Task<> OnOpen() override;

 private:
  Task<> SubmitUserReport();
  void ShowError(const char* key, const Ref<InputField>& field);
  void SetBusy(bool isBusy);

  Ref<InputField> SummaryInput, DescriptionInput, EmailInput;
  Ref<Label> ErrorMessage;
  Ref<Object> m_submit, SubmittingPopup;
  Ref<IProblemReports> m_reports;
  Ref<ToastController> m_toasts;
  COMPONENT(UIReportingPopup, Screen,
            FIELDS(SummaryInput, DescriptionInput, EmailInput, ErrorMessage, m_submit, SubmittingPopup)
                INJECTED(m_reports, m_toasts) CALLS(OnSubmitButtonClicked))
};
