#pragma once
#include <cstdint>

#include "engine/assets/Asset.h"
#include "engine/audio/Sound.h"

/// How a voice sounds; may change while it plays.
struct VoiceTone {
  float volume = 1;
  float pitch = 1;
  bool loop = false;
  bool operator==(const VoiceTone&) const = default;
};

/// One sound on its way to the loudspeakers; it fades within a moment when this ends. Main thread only.
class Voice {
 public:
  Voice() = default;
  /// Starts at a time on the audio clock, in seconds; at once if it has passed. A long sound may begin further on, `from`.
  Voice(Asset<Sound> sound, const VoiceTone& tone, double start = 0, double from = 0);
  Voice(Voice&& other) noexcept;
  Voice& operator=(Voice&& other) noexcept;
  ~Voice() { End(); }

  void Set(const VoiceTone& tone);
  /// Also while it waits for its start.
  bool Playing() const;

 private:
  void End();
  Asset<Sound> m_sound;
  VoiceTone m_tone;
  uint32_t m_source = 0;
};
