#pragma once
#include "game/ui/framework/screens/Screen.h"

/// On a screen that needs all the room: while it is open, the menu shows nothing of its own but some counters. What goes has the
/// tag "bar" or "counter".
class WholeScreen : public Component {
 protected:
  void OnCreate() override;

 private:
  void TakeRoom();
  void GiveItBack();

  std::vector<std::string> counters;  // that stay, by their objects' names
  float barHeight = 140;              // of the menu's bar, in whose place the screen comes
  std::vector<Ref<Object>> m_hidden;
  bool m_isHigher = false;
  COMPONENT(WholeScreen, Component, FIELDS(counters, barHeight))
};
