#pragma once
#include "game/ui/framework/screens/Screen.h"

/// Says which of the menu's counters stay visible while its screen is open. Counters have the tag "counter".
class ShownCounters : public Component {
 protected:
  void OnCreate() override;
  virtual void OnScreenOpens();
  /// Hides an object until the screen has closed.
  void Hide(Object& shown);
  bool HidesAnything() const { return !m_hidden.empty(); }

 private:
  void ShowAgain();

  std::vector<std::string> counters;  // the names of their objects
  std::vector<Ref<Object>> m_hidden;
  COMPONENT(ShownCounters, Component, FIELDS(counters))
};
