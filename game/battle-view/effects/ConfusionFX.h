#pragma once
#include "engine/animation/Tween.h"
#include "engine/base/Curve.h"
#include "engine/input/PointerEvent.h"
#include "engine/objects/TemplateData.h"
#include "engine/ui/LightEffects.h"
#include "engine/ui/Shapes.h"

/// A panel behind the buttons of a confused player: whatever misses a button uses the first skill.
class ConfusionPanel : public Component, public HandlesPress {
 public:
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent&) override {}
  COMPONENT(ConfusionPanel, Component)
};

/// While the player's monster is confused, the skill buttons move about.
class ConfusionFX : public Component {
 protected:
  void OnEnable() override;
  void OnUpdate(float seconds) override;
  void OnDisable() override;

 private:
  struct Drifting {
    Ref<Object> button;
    Vec2 initial, target;  // positions on the screen
  };
  Vec2 NextTarget(Vec2 from) const;
  Vec2 Inside(Vec2 point) const;

  float speed = 40;      // pixels a second
  float amplitude = 40;  // pixels that the next target is away at most
  Template panelPrefab;  // a template with a ConfusionPanel
  Ref<Object> panelInstance;
  std::vector<Drifting> m_buttons;
  Vec2 m_before{0}, m_after{0};  // pixels by which a button reaches to the left of and below its position, and beyond it
  COMPONENT(ConfusionFX, Component, FIELDS(speed, amplitude, panelPrefab))
};

/// Distorts the picture of the screen, and changes its colours.
class ConfusionImageFX : public Component {
 public:
  using Required = Neighbours<RawImage, HueTurn>;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  float time = 2;                  // seconds that one round takes
  int loopCount = -1;              // −1: without end
  Curve hueCurve, xScale, yScale;  // over one round: how far the colours are turned, and which share of the picture is cut off
  Area m_initial{0, 0, 1, 1};
  Tween m_tween;
  COMPONENT(ConfusionImageFX, Component, FIELDS(time, loopCount, hueCurve, xScale, yScale))
};
