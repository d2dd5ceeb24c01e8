#pragma once
#include "engine/base/Describe.h"

// clang-format off
/// The shape of a movement from 0 to 1. "In" starts slowly, "Out" ends slowly.
enum class Ease {
  Linear,
  InSine, OutSine, InOutSine,
  InQuad, OutQuad, InOutQuad,
  InCubic, OutCubic, InOutCubic,
  InQuart, OutQuart, InOutQuart,
  InExpo, OutExpo, InOutExpo,
  InCirc, OutCirc, InOutCirc,
  InBack, OutBack, InOutBack,
  InElastic, OutElastic, InOutElastic,
  InBounce, OutBounce, InOutBounce,
};
// clang-format on
ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart,
     InOutQuart, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack, InElastic, OutElastic,
     InOutElastic, InBounce, OutBounce, InOutBounce)

/// How far the movement is after the part `t` of its time; clamped to 0..1. Back and elastic ones leave 0..1 on the way.
float Eased(Ease ease, float t);
