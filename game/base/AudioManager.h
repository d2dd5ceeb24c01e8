#pragma once
#include <initializer_list>
#include <map>
#include <string>
#include <string_view>

#include "engine/audio/Source.h"
#include "engine/objects/World.h"

/// Plays the game's sounds by name and keeps the player's three volumes. One for the whole run.
/// A name without a sound is logged and gives no voice. Voices end with the object that they lie on.
class AudioManager : public Owner {
 public:
  enum class AudioChannel { Master = 0, Sound = 1, Music = 2 };
  static AudioManager& Instance();

  /// Loads the mixer, before the first scene.
  void Initialize();
  /// Applies the stored volumes; at every start of the game states.
  void OnStart();
  /// 0 to 100; stored in the preferences.
  void SetVolume(AudioChannel channel, int volume);
  int GetVolume(AudioChannel channel) const;

  /// A voice for this one sound, at the emitter or else at the first canvas; it goes a while after the sound's end.
  /// `fadeOutMusic` makes the music quieter for as long as it plays.
  Ref<Source> Play(std::string_view clipName, Object* emitter = nullptr, float volume = 1, float pitch = 1,
                   bool fadeOutMusic = false);
  Ref<Source> Play(std::string_view clipName, Vec3 point, float volume = 1, float pitch = 1, bool fadeOutMusic = false);
  Ref<Source> Play(const Asset<Sound>& clip, Object* emitter = nullptr, float volume = 1, float pitch = 1);
  /// Reads short sounds on their way, before they are heard: else the first frame of each would wait for it.
  void Prepare(std::initializer_list<std::string_view> clipNames);
  /// On the one voice that survives all scenes.
  void PlayOneShot(std::string_view clipName, float volume = 1, bool fadeOutMusic = false);
  /// Endless, as music; the caller ends it.
  Ref<Source> PlayLoop(std::string_view clipName, Object* emitter = nullptr, float volume = 1, float pitch = 1);
  /// The same, each time from another of so many equal parts on: who comes back hears something else.
  Ref<Source> PlayNextPart(std::string_view clipName, int parts, Object* emitter = nullptr);
  /// The loop follows without a gap; gives the loop's voice.
  Ref<Source> PlayIntroThenLoop(std::string_view introClipName, std::string_view loopClipName, Object* emitter = nullptr,
                                float volume = 1, float pitch = 1);

  /// Back to the player's volume within so many seconds.
  void FadeInMusic(float seconds) { RaiseMusic(seconds).Forget(); }
  /// Quieter for so many seconds, down to the level of `minVol` on the scale of volumes; then back, if wanted.
  void FadeOutMusic(float seconds, float minVol = -80, bool autoFadeIn = true) {
    DuckMusic(seconds, minVol, autoFadeIn).Forget();
  }
  /// The music steps back for so many seconds, a little, so that a fight is heard over it.
  void GiveRoom(float seconds);
  void FadeOutAudioSource(Ref<Source> source, float seconds) { FadeVoice(source, seconds).Forget(); }

  std::shared_ptr<MixerGroup> SoundGroup() const { return Group("Sound"); }
  const Asset<Mixer>& mixer() const { return m_mixer; }

 private:
  std::shared_ptr<MixerGroup> Group(std::string_view name) const;
  /// None, with a line in the log, for an unknown name.
  Asset<Sound> Find(std::string_view clipName);
  Ref<Source> MakeVoice(const std::string& objectName, const Asset<Sound>& clip, Object* emitter, std::string_view group);
  Ref<Source> PlayLoopFrom(const Asset<Sound>& clip, double from, Object* emitter, float volume, float pitch);
  Ref<Source> PlayFor(const Ref<Source>& voice, float volume, float pitch);
  float StoredMusicLevel() const;
  void SetMusicLevel(float decibels);
  Task<> RaiseMusic(float seconds);
  Task<> DuckMusic(float seconds, float minVol, bool autoFadeIn);
  Task<> FadeVoice(Ref<Source> source, float seconds);
  Task<> RaiseVoice(Ref<Source> source);
  Task<> StepBack();

  std::map<std::string, int, std::less<>> m_visits;  // how often music was heard in parts
  float m_roomSeconds = 0;                           // for so long it still steps back
  Task<> m_steppingBack;
  int lowestDeciblesBeforeMute = -20;  // of the lowest volumes above 0
  Asset<Mixer> m_mixer;
  std::map<std::string, Asset<Sound>, std::less<>> m_clips;  // the short ones, kept once they were heard or prepared
  Ref<Source> m_oneShotSource;
};
