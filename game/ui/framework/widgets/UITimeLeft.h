#pragma once
#include "engine/base/Dates.h"
#include "engine/ui/Label.h"

/// Shows how much time is left. Its template is shared/Timer. It is red in the last hour, and hidden if there is no end.
class UITimeLeft : public Component {
 public:
  /// `DateTime::min` means that there is no end.
  void Until(const DateTime& end);
  Signal<> ended;

 protected:
  void OnUpdate(float) override;

 private:
  void Show();
  DateTime m_end;
  double m_next = 0;  // real time at which the text changes
  Asset<Sprite> m_calm;
  COMPONENT(UITimeLeft, Component, FIELDS(ended))
};
