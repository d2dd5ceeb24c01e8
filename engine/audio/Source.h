#pragma once
#include <memory>
#include <vector>

#include "engine/audio/Mixer.h"
#include "engine/audio/Voice.h"
#include "engine/objects/Component.h"

/// Plays sounds. They end when it is switched off.
class Source : public Component {
 public:
  Asset<Sound> sound;
  float volume = 1;
  /// 2 is an octave higher, and twice as fast.
  float pitch = 1;
  bool loop = false;
  /// Where a long sound begins when it is played, in seconds; the loop then begins at its start.
  double from = 0;
  bool playOnEnable = false;
  /// None: straight to the output.
  std::shared_ptr<MixerGroup> group;

  /// From its start, instead of what it played before.
  void Play() { PlayAt(0); }
  /// On the clock of Audio().Time(), exact to the sample: a loop follows its intro without a seam.
  void PlayAt(double time);
  /// Over what is playing.
  void PlayOnce(Asset<Sound> other, float loudness = 1);
  void Stop();
  /// Also while it waits for its time.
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

/// The classes, and the kinds of files, that this module brings.
void RegisterAudio();
