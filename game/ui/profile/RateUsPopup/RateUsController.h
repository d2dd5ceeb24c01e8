#pragma once
#include "game/base/Injector.h"
#include "game/ui/framework/layer/PermanentUIManager.h"

/// Asks the player once for a rating, in a good moment and only if the criteria are met.
class RateUsController : public Owner {
 public:
  RateUsController();

 private:
  void OnTryShowingRateUsPopup();
  Task<> Ask();
  bool IsSomethingOpen() const { return m_popupManager->CurrentPopup() || m_permanentUI->PopupManager().CurrentPopup(); }
  Ref<IPopupManager> m_popupManager;
  Ref<PermanentUIManager> m_permanentUI;
  DESCRIBE(RateUsController, Nothing, INJECTED(m_popupManager, m_permanentUI))
};
