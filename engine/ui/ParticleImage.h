#pragma once
#include "engine/ui/Graphic.h"

/// Shows the Particles of its object as a part of its canvas: lengths are the canvas's units then, and no camera draws them.
class ParticleImage : public Graphic {
 protected:
  void OnCreate() override;
  void OnLateUpdate(float) override;
  void Build(Shape& shape, const Area& area, float pixelsPerUnit) override;

 private:
  bool m_showed = false;  // some, in the last frame
  COMPONENT(ParticleImage, Graphic)
};
