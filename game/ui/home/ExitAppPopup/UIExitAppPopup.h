#pragma once
#include "game/ui/framework/screens/ScreenManager.h"
#include "game/ui/framework/widgets/UIWindowBase.h"

/// Asks whether the player wants to leave the game, after the phone's "back" on the home screen.
class UIExitAppPopup : public UIWindowBase {
 public:
  void OnConfirmExit();
  void OnCancelExit() { Close(); }

 protected:
  void OnStart() override;
  void OnOpened() override;
  void OnClosed() override;

 private:
  Ref<ScreenManager> m_screenManager;
  COMPONENT(UIExitAppPopup, UIWindowBase, INJECTED(m_screenManager) CALLS(OnConfirmExit, OnCancelExit))
};
