#pragma once
#include <memory>
#include <vector>

#include "engine/audio/Mixer.h"
#include "engine/audio/Voice.h"
#include "engine/objects/Component.h"

/// Plays sounds. When it is switched off, they end.
class Source : public Component {
 public:
  Asset<Sound> sound;
  float volume = 1;
  /// With 2 a sound is an octave higher, and twice as fast.
  float pitch = 1;
  bool loop = false;
  /// At which second a long sound begins. If it loops, it goes on at its start.
  double from = 0;
  bool playOnEnable = false;
  /// Null if no group changes the volume.
  std::shared_ptr<MixerGroup> group;

  /// Plays its sound from the start, and ends the one before.
  void Play() { PlayAt(0); }
  /// Plays its sound at this moment of Audio().Time(). This is exact enough to let a loop follow its intro without a gap.
  void PlayAt(double time);
  /// Plays another sound at the same time.
  void PlayOnce(Asset<Sound> other, float loudness = 1);
  void Stop();
  /// Whether its sound is playing, or will begin later.
  bool Playing() const;

 protected:
  void OnEnable() override;
  void OnLateUpdate(float) override;
  void OnDisable() override { Stop(); }

 private:
  struct Once {
    Voice voice;
    float loudness;
  };
  bool CanPlay(const Asset<Sound>& wanted) const;
  VoiceTone Tone() const;

  Voice m_voice;
  std::vector<Once> m_once;
  COMPONENT(Source, Component, FIELDS(sound, volume, pitch, loop, playOnEnable))
};

/// Makes this module's classes and kinds of files known.
void RegisterAudio();
