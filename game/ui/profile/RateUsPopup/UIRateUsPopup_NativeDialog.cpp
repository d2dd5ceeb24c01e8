#include "game/ui/profile/RateUsPopup/UIRateUsPopup_NativeDialog.h"

#include "game/data/LocalizationManager.h"

Task<> UIRateUsPopup_NativeDialog::OnOpen() {
  Ask().Forget();
  return DoneTask();
}

Task<> UIRateUsPopup_NativeDialog::Ask() {
  StoreReviewTexts texts{GetLocalizedValue("RATE_US_POPUP_TITLE"),
                         GetLocalizedValue("RATE_US_POPUP_MESSAGE"),
                         GetLocalizedValue("RATE_US_POPUP_LOW_RATING_MESSAGE"),
                         GetLocalizedValue("RATE_US_POPUP_HIGH_RATING_MESSAGE"),
                         GetLocalizedValue("RATE_US_POPUP_POSTPONE_BUTTON_LABEL"),
                         GetLocalizedValue("RATE_US_POPUP_REFUSE_BUTTON_LABEL"),
                         GetLocalizedValue("RATE_US_POPUP_RATE_BUTTON_LABEL"),
                         GetLocalizedValue("RATE_US_POPUP_CANCEL_BUTTON_LABEL"),
                         GetLocalizedValue("RATE_US_POPUP_FEEDBACK_BUTTON_LABEL")};
  co_await m_storeReview->ShowDialog(std::move(texts));
  TriggerClose();
}
