#pragma once
#include "game/ui/framework/screens/ShownCounters.h"

/// On a screen that needs all the room: it comes in the place of the menu's bar, whose parts have the tag "bar".
class WholeScreen : public ShownCounters {
 protected:
  void OnScreenOpens() override;

 private:
  bool m_isHigher = false;
  COMPONENT(WholeScreen, ShownCounters)
};
