#pragma once
#include "game/base/Injector.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// Asks for a rating in a good moment, if the player has earned the question: once.
class RateUsController : public Owner {
 public:
  RateUsController();

 private:
  void OnTryShowingRateUsPopup();
  Ref<IPopupManager> m_popupManager;
  DESCRIBE(RateUsController, Nothing, INJECTED(m_popupManager))
};
