#pragma once
#include "game/ui/framework/screens/ScreenContracts.h"

/// Lets buttons open screens: `click=GoToScreen(/ShopSelectionScreen)`, `click=OpenPopup(OptionsPopup)`. This begins in the next
/// frame. Failures only go to the log. Every screen has this component.
class ScreenNavigation : public Component {
 public:
  static constexpr bool single = true;
  void GoToScreen(std::string screenAddress);
  void GoToPreviousScreen();
  void GoToParentScreen();
  void OpenPopup(std::string popupAddress);
  void ClosePopup(Ref<IScreen> popup);
  /// Closes the popup to which this component belongs.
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
