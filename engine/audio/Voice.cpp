#include "engine/audio/Voice.h"

#include <AL/al.h>
#include <AL/alext.h>
#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/audio/Mixing.h"
#include "engine/base/Log.h"

Voice::Voice(Asset<Sound> sound, const VoiceTone& tone, double start, double from) : m_sound(std::move(sound)) {
  Mixing& mixing = Mixing::Get();
  alGetError();
  alGenSources(1, &m_source);
  if (alGetError() != AL_NO_ERROR) {
    LogWarning("{} stays silent: too many sounds play at once", m_sound->name());
    m_source = 0;
    return;
  }
  if (m_sound->file())
    mixing.Stream(m_source, m_sound->file(), tone.loop, size_t(from * m_sound->frequency()));
  else
    alSourcei(m_source, AL_BUFFER, ALint(m_sound->buffer()));
  alSourcei(m_source, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);  // plays the left side on the left, and not at a place in a room
  alSourcef(m_source, AL_MAX_GAIN, 8);
  m_tone = {-1, -1, !tone.loop};
  Set(tone);
  mixing.StartAt(m_source, uint64_t(std::llround(std::max(start, 0.0) * Mixing::frequency)));
}

Voice::Voice(Voice&& other) noexcept
    : m_sound(std::move(other.m_sound)), m_tone(other.m_tone), m_source(std::exchange(other.m_source, 0)) {}

Voice& Voice::operator=(Voice&& other) noexcept {
  std::swap(m_sound, other.m_sound);
  std::swap(m_tone, other.m_tone);
  std::swap(m_source, other.m_source);
  return *this;
}

void Voice::Set(const VoiceTone& tone) {
  if (!m_source || tone == m_tone) return;
  if (tone.volume != m_tone.volume) alSourcef(m_source, AL_GAIN, std::max(tone.volume, 0.f));
  if (tone.pitch != m_tone.pitch) alSourcef(m_source, AL_PITCH, std::max(tone.pitch, 0.01f));
  if (tone.loop != m_tone.loop) Mixing::Get().SetLoop(m_source, tone.loop);
  m_tone = tone;
}

bool Voice::Playing() const { return m_source && Mixing::Get().IsActive(m_source); }

void Voice::End() {
  if (m_source) Mixing::Get().End(std::exchange(m_source, 0), m_sound.record()->value);
}
