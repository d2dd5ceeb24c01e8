#pragma once
#include "engine/objects/Object.h"

/// Turns its object the way the main camera looks, so that a flat picture is always seen from its front.
class Billboard : public Component {
 public:
  bool upright = false;   // turns about the vertical axis alone
  bool inverted = false;  // shows its back

 protected:
  void OnLateUpdate(float) override;
  COMPONENT(Billboard, Component, FIELDS(upright, inverted))
};

/// Where the light of the world comes from: the direction that its object looks in is that of its rays.
class Sun : public Component {
 public:
  Colour color{1, 0.97f, 0.9f};      // of what it meets
  Colour shade{0.6f, 0.57f, 0.75f};  // of what it doesn't
  Colour haze{1, 1, 1, 0};           // of what lies far from its object; its opacity is the most there is
  Range hazeReach{16, 60};           // from where on, and where it is thickest

 protected:
  void OnLateUpdate(float) override;
  COMPONENT(Sun, Component, FIELDS(color, shade, haze, hazeReach))
};
