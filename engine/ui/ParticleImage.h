#pragma once
#include "engine/ui/Graphic.h"

/// Shows the Particles beside it on the canvas. Their lengths are in units of the canvas then, and no camera draws them.
class ParticleImage : public Graphic {
 protected:
  void OnCreate() override;
  void OnLateUpdate(float) override;
  void Build(Shape& shape, const Area& area, float pixelsPerUnit) override;

 private:
  bool m_showed = false;  // there were particles in the last frame
  COMPONENT(ParticleImage, Graphic)
};
