#pragma once
// Components that move or colour their element by themselves while they are on.
#include "engine/ui/Graphic.h"

/// Lets a picture jump in its place. Its factor says how high: 0 rests, 255 is a third of its height.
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

/// Turns while something is loading.
class LoadingEffect : public Component {
 public:
  bool loading = true;

 protected:
  void OnUpdate(float seconds) override;

 private:
  float rotSpeed = 300;  // degrees a second
  COMPONENT(LoadingEffect, Component, FIELDS(loading, rotSpeed))
};
