#include "engine/animation/Timeline.h"

void Timeline::Play() {
  if (m_clip) m_run.Start(m_clip, m_clip->loop, m_clip->length > 0 ? Clamp01(initialTime / m_clip->length) : 0);
}

void Timeline::SetTime(float seconds) {
  if (!m_clip) return;
  bool playing = Playing();
  float share = m_clip->length > 0 ? Clamp01(seconds / m_clip->length) : 1;
  m_run.Start(m_clip, m_clip->loop, share);
  if (!playing) m_run.Stop();
  m_run.Show(*object, *m_clip, m_clip->length * share);
}
