#pragma once
// Components that move or colour their element while they are switched on.
#include "engine/animation/Tween.h"
#include "engine/base/Curve.h"
#include "engine/ui/Image.h"
#include "engine/ui/Shapes.h"
#include "engine/ui/controls/ScrollView.h"

/// A sparkle that grows, turns and fades again and again. Each time it takes another random duration.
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
  float minAnimationDuration = 2, maxAnimationDuration = 5;  // in seconds
  bool loop = true, rotate = true, scale = true;
  float maxScale = 1.5f;
  COMPONENT(UIFlashBrilliantEffect, Component,
            FIELDS(minAnimationDuration, maxAnimationDuration, loop, maxScale, rotate, scale) CALLS(StartFlashing))
};

/// Makes a graphic's colour grey: 0 keeps the colour, and 1 is completely grey.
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

/// Scrolls a wide list to its end and back, to show that there is more.
class UIScrollAnimateShowContent : public Component {
 public:
  using Required = Neighbours<ScrollView>;
  void Move();
  void CancelAnimation() { m_tween.Cancel(); }

 protected:
  void OnEnable() override { Move(); }
  void OnDisable() override { CancelAnimation(); }

 private:
  float animationDuration = 3;  // in seconds, for each direction
  bool loop = false;
  Tween m_tween;
  COMPONENT(UIScrollAnimateShowContent, Component, FIELDS(animationDuration, loop) CALLS(Move, CancelAnimation))
};

/// Moves the texture of a raw image sideways.
class UIScrollImageUVs : public Component {
 protected:
  void OnUpdate(float seconds) override;

 private:
  float uvScrollSpeed = -0.5f;  // in widths of the texture per second
  COMPONENT(UIScrollImageUVs, Component, FIELDS(uvScrollSpeed))
};

/// Moves its element up and down and changes its size, as the curves say. When this is switched off, both are as before.
class TweenTransformWithCurves : public Component {
 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  float time = 2;  // seconds for each repetition
  int loopCount = -1;
  Curve yPos, xScale, yScale, zScale;
  Vec3 m_initialPosition{0, 0, 0}, m_initialScale{1, 1, 1};
  Tween m_tween;
  COMPONENT(TweenTransformWithCurves, Component, FIELDS(time, loopCount, yPos, xScale, yScale, zScale))
};

/// Moves its element sideways once, as the curve says. When this is switched off, the element is back at its place.
class TweenXPos : public Component {
 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Place(float shift);
  Curve xPos;
  float time = 2;           // in seconds
  bool useLocalPos = true;  // otherwise it moves in the world's coordinates
  Vec3 m_initialPosition{0, 0, 0};
  Tween m_tween;
  COMPONENT(TweenXPos, Component, FIELDS(xPos, time, useLocalPos))
};
