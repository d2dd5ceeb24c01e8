#pragma once
// Components for single objects of a monster's or trainer's look. No look uses them yet.
#include "engine/render/world/SpriteRenderer.h"

/// Shows one of two child objects: the front view or the back view, depending on the camera's side.
class AutoSetFrontBackSprite : public Component {
 protected:
  void OnUpdate(float) override;

 private:
  Ref<Object> m_FrontView, m_BackView;
  float m_along = 0;  // from −1 if it faces the camera to 1 if it looks away
  COMPONENT(AutoSetFrontBackSprite, Component, NAMED(m_FrontView, "front") NAMED(m_BackView, "back"))
};

/// Multiplies the "_TintColor" of everything that this object and those below it draw. A clip may change the colour.
class MaterialColorMultiply : public Component {
 protected:
  void OnLateUpdate(float) override;

 private:
  Colour color;
  COMPONENT(MaterialColorMultiply, Component, FIELDS(color))
};

/// Gives the picture "Sprite" another colour while this is switched on.
class ChangeColor : public Component {
 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  Ref<SpriteRenderer> r;
  Colour color, originalColor;
  COMPONENT(ChangeColor, Component, FIELDS(r, color))
};
