#pragma once
#include <initializer_list>
#include <map>
#include <string>
#include <string_view>

#include "engine/audio/Source.h"
#include "engine/objects/World.h"

/// Plays the game's sounds by name, and keeps the player's three volumes. There is one for the whole run. If there is no sound of
/// a name, the log says so, and an empty handle comes back. A sound stops when the object on which it plays is destroyed.
class AudioManager : public Owner {
 public:
  enum class AudioChannel { Master = 0, Sound = 1, Music = 2 };
  static AudioManager& Instance();

  /// Loads the mixer. Must be called before the first scene.
  void Initialize();
  /// Applies the stored volumes. Every start of the game's states calls this.
  void OnStart();
  /// Sets a volume from 0 to 100, and stores it in the preferences.
  void SetVolume(AudioChannel channel, int volume);
  int GetVolume(AudioChannel channel) const;

  /// Plays a sound once, on `emitter` or else on the first canvas. Its source is removed a while after the sound's end. With
  /// `fadeOutMusic` the music is quieter while the sound plays.
  Ref<Source> Play(std::string_view clipName, Object* emitter = nullptr, float volume = 1, float pitch = 1,
                   bool fadeOutMusic = false);
  Ref<Source> Play(std::string_view clipName, Vec3 point, float volume = 1, float pitch = 1, bool fadeOutMusic = false);
  Ref<Source> Play(const Asset<Sound>& clip, Object* emitter = nullptr, float volume = 1, float pitch = 1);
  /// Begins to load short sounds that will soon be played. Otherwise the frame that plays them first would wait for them.
  void Prepare(std::initializer_list<std::string_view> clipNames);
  /// Plays a sound that doesn't end with its scene.
  void PlayOneShot(std::string_view clipName, float volume = 1, bool fadeOutMusic = false);
  /// Plays a sound as music, again and again, until the caller ends it.
  Ref<Source> PlayLoop(std::string_view clipName, Object* emitter = nullptr, float volume = 1, float pitch = 1);
  /// Like PlayLoop(), but begins at another of `parts` equal parts each time, so that a returning player hears something new.
  Ref<Source> PlayNextPart(std::string_view clipName, int parts, Object* emitter = nullptr);
  /// Plays the intro once, and then the loop without a gap. Gives the loop's source.
  Ref<Source> PlayIntroThenLoop(std::string_view introClipName, std::string_view loopClipName, Object* emitter = nullptr,
                                float volume = 1, float pitch = 1);

  /// Brings the music back to the player's volume.
  void FadeInMusic(float seconds) { RaiseMusic(seconds).Forget(); }
  /// Makes the music quieter for so many seconds. `minVol` is a volume like that of SetVolume(), but may be below 0. With
  /// `autoFadeIn` the music comes back afterwards.
  void FadeOutMusic(float seconds, float minVol = -80, bool autoFadeIn = true) {
    DuckMusic(seconds, minVol, autoFadeIn).Forget();
  }
  /// Makes the music a little quieter for so many seconds, so that the sounds of a fight are heard over it.
  void GiveRoom(float seconds);
  void FadeOutAudioSource(Ref<Source> source, float seconds) { FadeVoice(source, seconds).Forget(); }

  std::shared_ptr<MixerGroup> SoundGroup() const { return Group("Sound"); }
  const Asset<Mixer>& mixer() const { return m_mixer; }

 private:
  std::shared_ptr<MixerGroup> Group(std::string_view name) const;
  /// Finds a sound by its name. Empty if there is none, and the log says so.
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

  std::map<std::string, int, std::less<>> m_visits;  // how often each sound was played by PlayNextPart()
  float m_roomSeconds = 0;                           // how long GiveRoom() still keeps the music quieter
  Task<> m_steppingBack;
  int lowestDeciblesBeforeMute = -20;  // dB of a volume just above 0
  Asset<Mixer> m_mixer;
  std::map<std::string, Asset<Sound>, std::less<>> m_clips;  // short sounds that have been played or prepared, kept in memory
  Ref<Source> m_oneShotSource;
};
