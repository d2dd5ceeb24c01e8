#pragma once
// Components that move or colour their element while they are switched on.
#include "engine/ui/Graphic.h"

/// Lets a picture jump. The factor is the height: 0 means none, and 255 a third of the picture.
class UIEffectJumpAnimation : public VertexEffect {
 public:
  int EffectFactor() const { return effectFactor; }
  void SetEffectFactor(int factor);
  void Modify(Shape& shape) override;

 protected:
  void OnUpdate(float) override;

 private:
  int effectFactor = 0;
  COMPONENT(UIEffectJumpAnimation, VertexEffect, FIELDS(effectFactor))
};

/// Rotates its element while something is loading.
class LoadingEffect : public Component {
 public:
  bool loading = true;

 protected:
  void OnUpdate(float seconds) override;

 private:
  float rotSpeed = 300;  // in degrees per second
  COMPONENT(LoadingEffect, Component, FIELDS(loading, rotSpeed))
};
