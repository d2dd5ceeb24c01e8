#pragma once
#include "game/base/Injector.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// Asks the player once for a rating, in a good moment and only if the criteria are met.
class RateUsController : public Owner {
 public:
  RateUsController();

 private:
  void OnTryShowingRateUsPopup();
  Task<> Ask();
  Ref<IPopupManager> m_popupManager;
  DESCRIBE(RateUsController, Nothing, INJECTED(m_popupManager))
};
