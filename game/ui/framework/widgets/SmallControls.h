#pragma once
#include "engine/base/Signal.h"
#include "engine/input/PointerEvent.h"
#include "engine/objects/Object.h"
#include "engine/ui/controls/Slider.h"

/// Shows or hides the console after four clicks, if there is never more than a second between them.
class UIOpenDevConsole : public Component, public HandlesClick {
 public:
  void OnPointerClick(const PointerEvent& event) override;

 private:
  int m_numClicks = 0;
  double m_lastClickTime = 0;
  COMPONENT(UIOpenDevConsole, Component)
};

/// Calls its template's event when its own object is clicked, but not one of its children.
class Clickable : public Component, public HandlesClick {
 public:
  Signal<> OnClick;
  void OnPointerClick(const PointerEvent& event) override;
  COMPONENT(Clickable, Component, FIELDS(OnClick))
};

/// Lets the slider on the same object tick at each tenth of its way. The pitch rises with the value.
class SliderTicks : public Component {
 public:
  using Required = Neighbours<Slider>;

 protected:
  void OnCreate() override;

 private:
  int Tenth() const;
  int m_tenth = 0;
  COMPONENT(SliderTicks, Component)
};
