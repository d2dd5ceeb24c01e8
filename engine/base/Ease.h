#pragma once
#include "engine/base/Describe.h"

// clang-format off
/// How a movement gets faster and slower. "In" starts slowly, "Out" ends slowly.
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

/// How far a movement from 0 to 1 has come when `t` of its time, from 0 to 1, has passed. Back and Elastic go beyond 0 or 1 for a
/// while.
float Eased(Ease ease, float t);
