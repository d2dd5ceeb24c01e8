#include "game/ui/profile/PrivacyPopup/UIPrivacyPopup.h"

#include "engine/device/Prefs.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/data/LocalizationManager.h"

namespace {
constexpr const char* optedOutKey = "vh_analytics_opted_out";
}

Task<> UIPrivacyPopup::OnOpen() {
  UpdateOptOutButtonState();
  return DoneTask();
}

void UIPrivacyPopup::UpdateOptOutButtonState() {
  bool isOut = Prefs().GetInt(optedOutKey) == 1;
  m_optOutButton->SetInteractable(!isOut);
  m_optOutButton->object->SetActive(!isOut);
  m_done->SetActive(isOut);
}

void UIPrivacyPopup::OptOut() {
  AnalyticsEvents().OptOut();
  m_toastController->ShowToast(GetLocalizedValue("analytics_optout_success"));
  Prefs().Set(optedOutKey, 1);
  UpdateOptOutButtonState();
}

void UIPrivacyPopup::OptOutOnClick() {
  Ref<UIPrivacyPopup> self = this;
  auto answered = [self](bool accepted, Ref<IScreen> dialog) {
    dialog->Close().Forget();
    if (accepted && self) self->OptOut();
  };
  m_dialogController->ShowDialog(GetLocalizedValue("analytics_optout_confirm_title"),
                                 GetLocalizedValue("analytics_optout_confirm_body"), answered);
}
