#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

/// Lets stages come and go softly: what the cameras showed before lies over the world for a moment, and fades. Its canvas is off
/// while nothing changes.
class StageFade : public Component {
 public:
  using Required = Neighbours<Canvas>;
  /// `stage` has come, or else is about to go.
  static void Begin(Object& stage, bool comes);

 private:
  bool HasJustBegun() const;
  void Cover();
  void FadeOut();

  Ref<Image> picture;
  Tween m_fading;
  COMPONENT(StageFade, Component, FIELDS(picture))
};
