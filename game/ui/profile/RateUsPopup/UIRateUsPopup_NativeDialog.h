#pragma once
#include "game/contracts/IStoreReview.h"
#include "game/ui/framework/screens/Screen.h"

/// Only opens the store's own dialog, and shows nothing itself.
class UIRateUsPopup_NativeDialog : public Screen {
 protected:
  Task<> OnOpen() override;

 private:
  Task<> Ask();
  Ref<IStoreReview> m_storeReview;
  COMPONENT(UIRateUsPopup_NativeDialog, Screen, INJECTED(m_storeReview))
};
