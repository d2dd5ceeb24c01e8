#include "engine/animation/ClipRun.h"

#include "engine/animation/ClipCalls.h"

void ClipRun::Start(Asset<Clip> clip, bool loop, float share) {
  m_clip = std::move(clip);
  m_clock.Start(m_clip.Get(), loop, share);
  m_playing = bool(m_clip);
  m_begun = false;
}

Pose& ClipRun::PoseOf(Object& player) {
  if (!m_pose) m_pose.emplace(player, m_reach);
  return *m_pose;
}

void ClipRun::Step(Object& player, float seconds) {
  if (!m_playing) return;
  Asset<Clip> clip = m_clip;
  std::vector<ClipCall> passed;
  if (std::exchange(m_begun, true))
    m_clock.Advance(seconds, passed);
  else
    m_slots = PoseOf(player).Bind(*clip);
  m_playing = !m_clock.Over();
  m_pose->Show(m_slots, *clip, m_clock.time());
  for (const ClipCall& call : passed)
    if (m_clip == clip) MakeCall(player, call, m_reach);  // the call may have started another clip
}

void ClipRun::Show(Object& player, const Clip& clip, float time) {
  Pose& pose = PoseOf(player);
  pose.Show(pose.Bind(clip), clip, time);
}
