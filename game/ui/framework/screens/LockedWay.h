#pragma once
#include "game/ui/framework/screens/Screen.h"

/// On a lock that lies on a button: goes when the menu has the screen to which that leads. Else the button can't be pressed.
class LockedWay : public Component {
 public:
  static bool IsOpen(const IScreenManager& manager, std::string_view screen);

 protected:
  void OnCreate() override;

 private:
  std::string screen;
  Ref<IScreenManager> m_screenManager;
  COMPONENT(LockedWay, Component, FIELDS(screen) INJECTED(m_screenManager))
};
