#pragma once
#include "game/ui/framework/screens/ScreenContracts.h"

/// What buttons call: `click=GoToScreen(/ShopSelectionScreen)`, `click=OpenPopup(OptionsPopup)`. Everything begins in the
/// next frame's arrivals, and nobody waits for it; failures are logged. Every screen has one.
class ScreenNavigation : public Component {
 public:
  static constexpr bool single = true;
  void GoToScreen(std::string screenAddress);
  void GoToPreviousScreen();
  void GoToParentScreen();
  void OpenPopup(std::string popupAddress);
  void ClosePopup(Ref<IScreen> popup);
  /// The screen on whose object this lies.
  void CloseThisPopup();

 protected:
  void OnCreate() override;

 private:
  Ref<IScreenManager> m_screenManager;
  Ref<IPopupManager> m_popupManager;
  Ref<IScreen> m_screen;
  COMPONENT(ScreenNavigation, Component,
            INJECTED(m_screenManager, m_popupManager)
                CALLS(GoToScreen, GoToPreviousScreen, GoToParentScreen, OpenPopup, ClosePopup, CloseThisPopup))
};
