#include "engine/audio/Source.h"

#include "engine/audio/Audio.h"
#include "engine/base/Log.h"

bool Source::CanPlay(const Asset<Sound>& wanted) const {
  if (!wanted && wanted.record()) LogWarning("{} plays nothing: {} {}", LogName(), wanted.address(), wanted.failure());
  return wanted && IsAwake();
}

VoiceTone Source::Tone() const { return {group ? volume * group->Gain() : volume, pitch, loop}; }

void Source::PlayAt(double time) {
  m_voice = {};
  if (CanPlay(sound)) m_voice = Voice(sound, Tone(), time, from);
}

void Source::PlayOnce(Asset<Sound> other, float loudness) {
  if (!CanPlay(other)) return;
  VoiceTone tone = Tone();
  tone.volume *= loudness;
  tone.loop = false;
  m_once.push_back({Voice(std::move(other), tone), loudness});
}

void Source::Stop() {
  m_voice = {};
  m_once.clear();
}

bool Source::Playing() const {
  return m_voice.Playing() || std::ranges::any_of(m_once, [](const Once& once) { return once.voice.Playing(); });
}

void Source::OnEnable() {
  if (playOnEnable) Play();
}

void Source::OnLateUpdate(float) {
  Audio().FollowFrame();
  VoiceTone tone = Tone();
  m_voice.Set(tone);
  std::erase_if(m_once, [](const Once& once) { return !once.voice.Playing(); });
  for (Once& once : m_once) once.voice.Set({tone.volume * once.loudness, tone.pitch, false});
}
