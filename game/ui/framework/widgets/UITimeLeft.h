#pragma once
#include "engine/base/Dates.h"
#include "engine/ui/Label.h"

/// The time that is left, on a shared/Timer: red in its last hour, not there for what has no end.
class UITimeLeft : public Component {
 public:
  /// The smallest date: for good.
  void Until(const DateTime& end);
  Signal<> ended;

 protected:
  void OnUpdate(float) override;

 private:
  void Show();
  DateTime m_end;
  double m_next = 0;  // when the text changes, in real time
  Asset<Sprite> m_calm;
  COMPONENT(UITimeLeft, Component, FIELDS(ended))
};
