#pragma once
// Small things that menu screens are built from.
#include "engine/input/PointerEvent.h"
#include "engine/ui/Label.h"

/// On a shade: a tap beside the window closes it.
class UIPopupClose : public Component, public HandlesClick {
 public:
  void OnPointerClick(const PointerEvent& event) override;
  COMPONENT(UIPopupClose, Component)
};

/// On a label: taps follow the links in its text.
class LinkOpener : public Component, public HandlesClick {
 public:
  using Required = Neighbours<Label>;
  void OnPointerClick(const PointerEvent& event) override;
  COMPONENT(LinkOpener, Component)
};

/// The game's version, and who plays as soon as that is known: what a player reads out to the support.
class UIVersionText : public Component {
 public:
  using Required = Neighbours<Label>;

 protected:
  void OnStart() override;
  void OnUpdate(float) override;

 private:
  std::string m_playerId;
  COMPONENT(UIVersionText, Component)
};

/// How long frames take, for whoever asked the console.
class UIPerformanceStats : public Component {
 protected:
  void OnUpdate(float) override;

 private:
  Ref<Label> text;
  int m_frames = 0;
  double m_since = 0;
  COMPONENT(UIPerformanceStats, Component, FIELDS(text))
};
