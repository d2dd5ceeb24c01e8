/*
 * Works out what a clip does at a time: a track gives its value there, and ClipClock turns elapsed
 * seconds into a place, a count of passes and the calls due. Start has to come before Advance. The
 * clock only points to its clip, which must outlive its use.
 */
#include "engine/animation/Clip.h"

#include <algorithm>
#include <cmath>

Vec4 ClipTrack::At(float time) const {
  // Finds the first key after the time. Before the first key and from the last one on, the nearest
  // key's value holds.
  auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
  const Key& last = next == keys.begin() ? *next : *std::prev(next);
  Vec4 value = last.value;
  if (next != keys.begin() && next != keys.end() && kind != Kind::Steps) {
    float way = Eased(next->ease, (time - last.time) / (next->time - last.time));
    if (kind == Kind::Quaternion) return ToVec4(LerpTurn(ToQuat(last.value), ToQuat(next->value), way));
    value += (next->value - last.value) * way;  // `way` may be above 1
  }
  // Degrees are blended as angles and converted last, so a track can turn further than a half
  // circle.
  return kind == Kind::Degrees ? ToVec4(FromEuler(Vec3(value))) : value;
}

Asset<Clip> FindClip(const std::vector<Asset<Clip>>& clips, std::string_view name) {
  auto found = std::ranges::find_if(clips, [&](const Asset<Clip>& clip) { return clip && clip->name == name; });
  return found == clips.end() ? Asset<Clip>() : *found;
}

void ClipClock::Start(const Clip* clip, bool loop, float share) {
  *this = {};
  m_clip = clip;
  // A loop without length would never leave the while in Advance.
  m_loop = loop && clip && clip->length > 0;
  m_time = m_due = clip ? clip->length * share : 0;
}

void ClipClock::Collect(float until, bool inclusive, std::vector<ClipCall>& passed) {
  // The end is normally left out, so a call on the border between two steps is made once, by the
  // later one.
  for (const ClipCall& call : m_clip->calls)
    if (call.time >= m_due && (call.time < until || (inclusive && call.time == until))) passed.push_back(call);
}

void ClipClock::Advance(float seconds, std::vector<ClipCall>& passed) {
  if (m_over && seconds >= 0) return;
  float length = m_clip ? m_clip->length : 0;
  if (seconds < 0) {
    float back = m_time + seconds;
    // Rounding down wraps negative times: -0.25 in a clip of 1 second becomes 0.75.
    m_time = m_due = m_loop ? back - length * std::floor(back / length) : std::max(back, 0.f);
    m_over = false;
    m_passes = 0;
    return;
  }
  m_time += seconds;
  while (m_time >= length) {
    if (m_clip) Collect(length, true, passed);
    m_passes++;
    if (!m_loop) {
      m_over = true;
      m_time = m_due = length;
      return;
    }
    m_time -= length;
    m_due = 0;
  }
  Collect(m_time, false, passed);
  m_due = m_time;
}

float ClipClock::share() const {
  return m_over || !m_clip || m_clip->length <= 0 ? float(m_passes) : float(m_passes) + m_time / m_clip->length;
}
