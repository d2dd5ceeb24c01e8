#include "engine/base/Ease.h"

#include <cmath>
#include <numbers>

#include "engine/base/Math.h"

namespace {
float Bounce(float t) {  // four arcs, each a quarter as high as the last one; time runs backwards here
  float arcs[][2] = {{0, 1}, {1.5f, 0.75f}, {2.25f, 0.9375f}, {2.625f, 0.984375f}};
  int arc = t < 1 / 2.75f ? 0 : t < 2 / 2.75f ? 1 : t < 2.5f / 2.75f ? 2 : 3;
  float x = t * 2.75f - arcs[arc][0];
  return arc == 0 ? x * x : x * x + arcs[arc][1];
}

/// The form that starts slowly. Each family has two others, which are made from it.
float In(int family, float t) {
  constexpr float pi = std::numbers::pi_v<float>, overshoot = 1.70158f;
  switch (family) {
    case 0: return 1 - std::cos(t * pi / 2);
    case 1: return t * t;
    case 2: return t * t * t;
    case 3: return t * t * t * t;
    case 4: return t == 0 ? 0 : std::exp2(10 * t - 10);
    case 5: return 1 - std::sqrt(1 - t * t);
    case 6: return t * t * ((overshoot + 1) * t - overshoot);
    case 7: return t == 0 || t == 1 ? t : -std::exp2(10 * t - 10) * std::sin((t * 10 - 10.75f) * 2 * pi / 3);
    default: return 1 - Bounce(1 - t);
  }
}
}  // namespace

float Eased(Ease ease, float t) {
  t = Clamp01(t);
  if (ease == Ease::Linear) return t;
  int family = (int(ease) - 1) / 3;
  switch ((int(ease) - 1) % 3) {
    case 0: return In(family, t);
    case 1: return 1 - In(family, 1 - t);
    default: return t < 0.5f ? In(family, 2 * t) / 2 : 1 - In(family, 2 - 2 * t) / 2;
  }
}
