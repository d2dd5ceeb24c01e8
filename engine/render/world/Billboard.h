#pragma once
#include "engine/objects/Object.h"

/// Turns its object to the main camera, so that a flat picture is always seen from its front.
class Billboard : public Component {
 public:
  bool upright = false;   // it turns only around the vertical axis
  bool inverted = false;  // the camera sees its back

 protected:
  void OnLateUpdate(float) override;
  COMPONENT(Billboard, Component, FIELDS(upright, inverted))
};

/// The light of the world. It shines in the direction in which its object looks.
class Sun : public Component {
 public:
  Colour color{1, 0.97f, 0.9f};      // of surfaces that it reaches
  Colour shade{0.6f, 0.57f, 0.75f};  // of surfaces that it doesn't reach
  Colour haze{1, 1, 1, 0};           // the colour of things far from its object, as in mist; its opacity says how thick that is
  Range hazeReach{16, 60};           // at which distance it begins, and where it is thickest

 protected:
  void OnLateUpdate(float) override;
  COMPONENT(Sun, Component, FIELDS(color, shade, haze, hazeReach))
};
