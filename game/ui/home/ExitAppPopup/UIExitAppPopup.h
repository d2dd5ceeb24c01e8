#pragma once
#include "game/ui/framework/lists/UIWindowBase.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// Asks before a phone's "back" on the home screen leaves the game.
class UIExitAppPopup : public UIWindowBase {
 public:
  void OnConfirmExit();
  void OnCancelExit() { Close(); }

 protected:
  void OnUpdate(float) override;

 private:
  Ref<IScreenManager> m_screenManager;
  Ref<IPopupManager> m_popupManager;
  COMPONENT(UIExitAppPopup, UIWindowBase, INJECTED(m_screenManager, m_popupManager) CALLS(OnConfirmExit, OnCancelExit))
};
