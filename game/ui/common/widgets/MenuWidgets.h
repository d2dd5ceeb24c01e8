#pragma once
// Small components for the menu's screens.
#include "engine/input/PointerEvent.h"
#include "engine/ui/Label.h"

/// Belongs on the dark area around a window. A tap on it closes the window.
class UIPopupClose : public Component, public HandlesClick {
 public:
  void OnPointerClick(const PointerEvent& event) override;
  COMPONENT(UIPopupClose, Component)
};

/// Belongs on a label. Taps on links in its text open them.
class LinkOpener : public Component, public HandlesClick {
 public:
  using Required = Neighbours<Label>;
  void OnPointerClick(const PointerEvent& event) override;
  COMPONENT(LinkOpener, Component)
};

/// Shows the game's version and the player's id, which players tell the support.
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

/// Shows how long frames take. The console switches this on.
class UIPerformanceStats : public Component {
 protected:
  void OnUpdate(float) override;

 private:
  Ref<Label> text;
  int m_frames = 0;
  double m_since = 0;
  COMPONENT(UIPerformanceStats, Component, FIELDS(text))
};
