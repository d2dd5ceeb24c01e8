#pragma once
#include "game/ui/framework/screens/Screen.h"

/// On a screen that spends one currency: the menu shows no other counter while it is open. Counters have the tag "counter".
class OneCurrency : public Component {
 protected:
  void OnCreate() override;

 private:
  void HideOthers();
  void ShowOthers();

  std::string counter;  // its object's name
  std::vector<Ref<Object>> m_hidden;
  COMPONENT(OneCurrency, Component, FIELDS(counter))
};
