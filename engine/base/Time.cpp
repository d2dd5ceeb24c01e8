#include "engine/base/Time.h"

#include <algorithm>

FrameClock& Time() {
  static FrameClock clock;
  return clock;
}

void FrameClock::Advance(double realSeconds) {
  frame++;
  real += realSeconds;
  realDelta = float(realSeconds);
  delta = float(std::min(realSeconds, 1.0 / 3)) * scale;
  game += delta;
}
