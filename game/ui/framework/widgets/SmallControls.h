#pragma once
#include "engine/base/Signal.h"
#include "engine/input/PointerEvent.h"
#include "engine/objects/Object.h"
#include "engine/ui/controls/Slider.h"

/// Four clicks, each at most a second after the last, show or hide the console.
class UIOpenDevConsole : public Component, public HandlesClick {
 public:
  void OnPointerClick(const PointerEvent& event) override;

 private:
  int m_numClicks = 0;
  double m_lastClickTime = 0;
  COMPONENT(UIOpenDevConsole, Component)
};

/// Raises an event of its template when its own object, and no child of it, is clicked.
class Clickable : public Component, public HandlesClick {
 public:
  Signal<> OnClick;
  void OnPointerClick(const PointerEvent& event) override;
  COMPONENT(Clickable, Component, FIELDS(OnClick))
};

/// Lets the slider on its object tick at each tenth of its way, the higher the further.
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
