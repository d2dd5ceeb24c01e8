#pragma once
#include "game/contracts/IStoreReview.h"
#include "game/ui/framework/screens/Screen.h"

/// Shows nothing itself: the store asks in a dialog of its own.
class UIRateUsPopup_NativeDialog : public Screen {
 protected:
  Task<> OnOpen() override;

 private:
  Task<> Ask();
  Ref<IStoreReview> m_storeReview;
  COMPONENT(UIRateUsPopup_NativeDialog, Screen, INJECTED(m_storeReview))
};
