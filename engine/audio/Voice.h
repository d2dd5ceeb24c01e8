#pragma once
#include <cstdint>

#include "engine/assets/Asset.h"
#include "engine/audio/Sound.h"

/// How a voice sounds. It can change while the voice is playing.
struct VoiceTone {
  float volume = 1;
  float pitch = 1;
  bool loop = false;
  bool operator==(const VoiceTone&) const = default;
};

/// A sound that is being played. When this object is gone, the sound fades quickly. Only for the main thread.
class Voice {
 public:
  Voice() = default;
  /// Starts at this second of the audio clock, or at once if that has passed. `from` is the second of a long sound at which it
  /// begins.
  Voice(Asset<Sound> sound, const VoiceTone& tone, double start = 0, double from = 0);
  Voice(Voice&& other) noexcept;
  Voice& operator=(Voice&& other) noexcept;
  ~Voice() { End(); }

  void Set(const VoiceTone& tone);
  /// Whether it is playing, or will begin later.
  bool Playing() const;

 private:
  void End();
  Asset<Sound> m_sound;
  VoiceTone m_tone;
  uint32_t m_source = 0;
};
