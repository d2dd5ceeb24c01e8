#include "engine/animation/Timeline.h"

void Timeline::Play() {
  if (m_clip) m_run.Start(m_clip, m_clip->loop, m_clip->length > 0 ? Clamp01(initialTime / m_clip->length) : 0);
}
