#include "engine/base/Time.h"

#include <algorithm>
#include <utility>

FrameClock& Time() {
  static FrameClock clock;
  return clock;
}

void FrameClock::BeginFrame() {
  if (!std::exchange(m_begun, true)) frame++;
}

void FrameClock::Advance(double realSeconds) {
  BeginFrame();
  m_begun = false;
  real += realSeconds;
  realDelta = float(realSeconds);
  delta = float(std::min(realSeconds, 1.0 / 3)) * scale;
  game += delta;
}
