#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

/// Makes changes between stages soft: a picture of what the cameras have shown before covers the world, and fades. When nothing
/// changes, its canvas is switched off.
class StageFade : public Component {
 public:
  using Required = Neighbours<Canvas>;
  /// Call this when a stage has appeared (`comes`), or before it disappears.
  static void Begin(Object& stage, bool comes);

 private:
  bool HasJustBegun() const;
  void Cover();
  void FadeOut();

  Ref<Image> picture;
  Tween m_fading;
  COMPONENT(StageFade, Component, FIELDS(picture))
};
