#pragma once
#include "game/ui/framework/screens/ShownCounters.h"

/// Belongs on a screen that needs the whole height. Hides the menu's bar, whose parts have the tag "bar", and uses its room.
class WholeScreen : public ShownCounters {
 protected:
  void OnScreenOpens() override;

 private:
  bool m_isHigher = false;
  COMPONENT(WholeScreen, ShownCounters)
};
