#include "game/ui/profile/PrivacyPopup/UIPrivacyPopup.h"

#include "game/contracts/AnalyticsEvents.h"
#include "game/data/LocalizationManager.h"

Task<> UIPrivacyPopup::OnOpen() {
  UpdateOptOutButtonState();
  return DoneTask();
}

void UIPrivacyPopup::UpdateOptOutButtonState() {
  bool isOut = HasOptedOutOfAnalytics();
  m_optOutButton->SetInteractable(!isOut);
  m_optOutButton->object->SetActive(!isOut);
  m_done->SetActive(isOut);
}

void UIPrivacyPopup::OnOptedOut() {
  m_toastController->ShowToast(GetLocalizedValue("analytics_optout_success"));
  UpdateOptOutButtonState();
}

void UIPrivacyPopup::OptOutOnClick() {
  Ref<UIPrivacyPopup> self = this;
  auto answered = [self](bool accepted, Ref<IScreen> dialog) {
    dialog->Close().Forget();
    if (accepted) OptOutOfAnalytics();
    if (accepted && self) self->OnOptedOut();
  };
  m_dialogController->ShowDialog(GetLocalizedValue("analytics_optout_confirm_title"),
                                 GetLocalizedValue("analytics_optout_confirm_body"), answered);
}
