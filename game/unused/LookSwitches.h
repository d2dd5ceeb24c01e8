#pragma once
// What stands on single objects of a look, for looks that are still to come.
#include "engine/render/world/SpriteRenderer.h"

/// Of two objects below it, shows the one that fits the side from which the camera sees it.
class AutoSetFrontBackSprite : public Component {
 protected:
  void OnUpdate(float) override;

 private:
  Ref<Object> m_FrontView, m_BackView;
  float m_along = 0;  // how far it looks away from the camera, −1 to 1
  COMPONENT(AutoSetFrontBackSprite, Component, NAMED(m_FrontView, "front") NAMED(m_BackView, "back"))
};

/// Multiplies the "_TintColor" of all that is drawn here and below, as a clip may change it.
class MaterialColorMultiply : public Component {
 protected:
  void OnLateUpdate(float) override;

 private:
  Colour color;
  COMPONENT(MaterialColorMultiply, Component, FIELDS(color))
};

/// While it is on, the picture "Sprite" beside it has this colour.
class ChangeColor : public Component {
 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  Ref<SpriteRenderer> r;
  Colour color, originalColor;
  COMPONENT(ChangeColor, Component, FIELDS(r, color))
};
