#include "engine/animation/ClipRun.h"

#include "engine/animation/ClipCalls.h"

void ClipRun::Start(Asset<Clip> clip, bool loop, float share) {
  m_clip = std::move(clip);
  m_clock.Start(m_clip.Get(), loop, share);
  m_playing = bool(m_clip);
  m_begun = false;
}

void ClipRun::Step(Object& player, float seconds) {
  if (!m_playing) return;
  Asset<Clip> clip = m_clip;
  std::vector<ClipCall> passed;
  if (std::exchange(m_begun, true)) m_clock.Advance(seconds, passed);
  m_playing = !m_clock.Over();
  Show(player, *clip, m_clock.time());
  for (const ClipCall& call : passed)
    if (m_clip == clip) MakeCall(player, call);  // one may have started another clip
}

void ClipRun::Show(Object& player, const Clip& clip, float time) {
  if (!m_pose) m_pose.emplace(player);
  std::vector<int> slots = m_pose->Bind(clip);
  for (size_t i = 0; i < slots.size(); i++) m_pose->Show(slots[i], clip.tracks[i].At(time));
}
