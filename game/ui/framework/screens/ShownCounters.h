#pragma once
#include "game/ui/framework/screens/Screen.h"

/// Which of the menu's counters stay while its screen is open. Counters have the tag "counter".
class ShownCounters : public Component {
 protected:
  void OnCreate() override;
  virtual void OnScreenOpens();
  /// Until the screen has closed.
  void Hide(Object& shown);
  bool HidesAnything() const { return !m_hidden.empty(); }

 private:
  void ShowAgain();

  std::vector<std::string> counters;  // by their objects' names
  std::vector<Ref<Object>> m_hidden;
  COMPONENT(ShownCounters, Component, FIELDS(counters))
};
