#pragma once
// Components that move or colour their element by themselves while they are on.
#include "engine/animation/Tween.h"
#include "engine/base/Curve.h"
#include "engine/ui/Image.h"
#include "engine/ui/Shapes.h"
#include "engine/ui/controls/ScrollView.h"

/// A sparkle that grows, turns and fades, each time for another while.
class UIFlashBrilliantEffect : public Component {
 public:
  using Required = Neighbours<Image>;
  void StartFlashing();

 protected:
  void OnEnable() override { StartFlashing(); }
  void OnDisable() override { CancelTweens(*object); }

 private:
  void Return();
  void Move(float alpha, float size, float degrees, std::function<void()> then);
  float minAnimationDuration = 2, maxAnimationDuration = 5;  // seconds
  bool loop = true, rotate = true, scale = true;
  float maxScale = 1.5f;
  COMPONENT(UIFlashBrilliantEffect, Component,
            FIELDS(minAnimationDuration, maxAnimationDuration, loop, maxScale, rotate, scale) CALLS(StartFlashing))
};

/// Takes the colour out of a graphic's own colour: 0 leaves it, 1 is grey.
class UIGreyScale_Tint : public Component {
 public:
  float effectFactor() const { return _effectFactor; }
  void SetEffectFactor(float factor);
  void SetTargetGraphicColor();

 protected:
  void OnCreate() override;

 private:
  float _effectFactor = 0;
  Ref<Graphic> targetGraphic;
  Colour m_original;
  COMPONENT(UIGreyScale_Tint, Component, NAMED(_effectFactor, "effectFactor"))
};

/// Scrolls a wide list to its hidden end and back.
class UIScrollAnimateShowContent : public Component {
 public:
  using Required = Neighbours<ScrollView>;
  void Move();
  void CancelAnimation() { m_tween.Cancel(); }

 protected:
  void OnEnable() override { Move(); }
  void OnDisable() override { CancelAnimation(); }

 private:
  float animationDuration = 3;  // seconds, each way
  bool loop = false;
  Tween m_tween;
  COMPONENT(UIScrollAnimateShowContent, Component, FIELDS(animationDuration, loop) CALLS(Move, CancelAnimation))
};

/// Lets a raw image's texture run through it.
class UIScrollImageUVs : public Component {
 protected:
  void OnUpdate(float seconds) override;

 private:
  float uvScrollSpeed = -0.5f;  // texture widths a second
  COMPONENT(UIScrollImageUVs, Component, FIELDS(uvScrollSpeed))
};

/// Bobs: adds curves over `time` to its place and size. At rest again when it is switched off.
class TweenTransformWithCurves : public Component {
 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  float time = 2;  // seconds a pass
  int loopCount = -1;
  Curve yPos, xScale, yScale, zScale;
  Vec3 m_initialPosition{0, 0, 0}, m_initialScale{1, 1, 1};
  Tween m_tween;
  COMPONENT(TweenTransformWithCurves, Component, FIELDS(time, loopCount, yPos, xScale, yScale, zScale))
};

/// Slides once along x; back where it was when it is switched off.
class TweenXPos : public Component {
 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Place(float shift);
  Curve xPos;
  float time = 2;           // seconds
  bool useLocalPos = true;  // else it moves in the world
  Vec3 m_initialPosition{0, 0, 0};
  Tween m_tween;
  COMPONENT(TweenXPos, Component, FIELDS(xPos, time, useLocalPos))
};
