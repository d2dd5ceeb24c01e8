#include "game/base/AudioManager.h"

#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/base/Log.h"
#include "engine/device/Prefs.h"
#include "engine/ui/Canvas.h"

namespace {
/// These names are those of the mixer's parameters and also of the preferences.
constexpr const char* volumeNames[] = {"MasterVolume", "SoundVolume", "MusicVolume"};
constexpr const char* musicVolume = volumeNames[int(AudioManager::AudioChannel::Music)];
constexpr const char* musicRoom = "MusicRoom";
constexpr float silence = -100;            // dB
constexpr size_t keptSamples = 6'000'000;  // 24 MB of short sounds are kept in memory; only several battles need more

/// Maps a volume to dB without rounding, for fades. SetVolume() rounds to whole numbers.
float LevelOf(float volume, int lowest) { return volume == 0 ? silence : volume * float(-lowest / 5) / 20 + float(lowest); }
}  // namespace

AudioManager& AudioManager::Instance() {
  static AudioManager& manager = *new AudioManager;  // never destroyed, as others may play sounds until the process ends
  return manager;
}

void AudioManager::Initialize() {
  m_mixer = Assets().Now<Mixer>("GameMixer");
  if (!m_mixer) LogError("[AudioManager] there is no mixer: {}", m_mixer.failure());
}

void AudioManager::OnStart() {
  for (AudioChannel channel : {AudioChannel::Master, AudioChannel::Sound, AudioChannel::Music})
    SetVolume(channel, GetVolume(channel));
}

int AudioManager::GetVolume(AudioChannel channel) const { return Prefs().GetInt(volumeNames[int(channel)], 100); }

void AudioManager::SetVolume(AudioChannel channel, int volume) {
  int lowest = lowestDeciblesBeforeMute;
  float level = volume == 0 ? silence : float(lowest + -lowest / 5 * volume / 20);
  if (m_mixer) m_mixer->SetVolume(volumeNames[int(channel)], level);
  Prefs().Set(volumeNames[int(channel)], volume);
}

std::shared_ptr<MixerGroup> AudioManager::Group(std::string_view name) const {
  if (!m_mixer) return nullptr;
  for (auto& group : m_mixer->Groups("Master"))
    if (group->name == name) return group;
  return nullptr;
}

Asset<Sound> AudioManager::Find(std::string_view clipName) {
  auto known = m_clips.find(clipName);
  if (known != m_clips.end() && known->second) return known->second;
  Asset<Sound> clip = Assets().Now<Sound>("sounds/" + std::string(clipName));
  if (!clip) LogWarning("[AudioManager] clip {} not found on audioData", clipName);
  if (!clip || clip->file()) return clip;  // long sounds are read while they play, so they aren't kept
  size_t samples = clip->sampleCount();
  for (auto& [name, kept] : m_clips) samples += kept ? kept->sampleCount() : 0;
  if (samples > keptSamples) m_clips.clear();  // sounds that are still needed are soon loaded again
  m_clips.insert_or_assign(std::string(clipName), clip);
  return clip;
}

void AudioManager::Prepare(std::initializer_list<std::string_view> clipNames) {
  for (std::string_view name : clipNames)
    if (!m_clips.contains(name)) m_clips.emplace(name, Assets().Load<Sound>("sounds/" + std::string(name)));
}

Ref<Source> AudioManager::MakeVoice(const std::string& objectName, const Asset<Sound>& clip, Object* emitter,
                                    std::string_view group) {
  World& world = TheWorld();
  if (!emitter || emitter->IsEnding()) {
    Canvas* canvas = world.First<Canvas>();
    emitter = canvas && !canvas->object->IsEnding() ? canvas->object : nullptr;
  }
  Ref<Source> voice = &world.Create(objectName, emitter)->Add<Source>();
  voice->sound = clip;
  voice->group = Group(group);
  return voice;
}

Ref<Source> AudioManager::PlayFor(const Ref<Source>& voice, float volume, float pitch) {
  voice->volume = volume;
  voice->pitch = pitch;
  voice->Play();
  double length = voice->sound ? voice->sound->length() : 0;
  Ref<Object> object = voice->object;
  TheWorld().After(*object, std::max(length, 1.0) * 1.5, [object] { TheWorld().Destroy(object); });
  return voice;
}

Ref<Source> AudioManager::Play(const Asset<Sound>& clip, Object* emitter, float volume, float pitch) {
  std::string name = "Audio: " + (clip ? clip->name() : "(null clip)");
  return PlayFor(MakeVoice(name, clip, emitter, "Sound"), volume, pitch);
}

Ref<Source> AudioManager::Play(std::string_view clipName, Object* emitter, float volume, float pitch, bool fadeOutMusic) {
  Asset<Sound> clip = Find(clipName);
  if (!clip) return {};
  if (fadeOutMusic) FadeOutMusic(float(clip->length()));
  return Play(clip, emitter, volume, pitch);
}

Ref<Source> AudioManager::Play(std::string_view clipName, Vec3 point, float volume, float pitch, bool fadeOutMusic) {
  Ref<Source> voice = Play(clipName, nullptr, volume, pitch, fadeOutMusic);
  if (!voice) return voice;
  voice->object->SetParent(nullptr);
  voice->object->transform.SetPosition(point);
  return voice;
}

void AudioManager::PlayOneShot(std::string_view clipName, float volume, bool fadeOutMusic) {
  Asset<Sound> clip = Find(clipName);
  if (!clip) return;
  if (fadeOutMusic) FadeOutMusic(float(clip->length()));
  if (!m_oneShotSource) {
    Ref<Object> object = TheWorld().Create("OneShotSource");
    TheWorld().SurviveScenes(*object);
    m_oneShotSource = &object->Add<Source>();
  }
  if (!m_oneShotSource->group) m_oneShotSource->group = Group("Sound");
  m_oneShotSource->PlayOnce(clip, volume);
}

Ref<Source> AudioManager::PlayLoop(std::string_view clipName, Object* emitter, float volume, float pitch) {
  Asset<Sound> clip = Find(clipName);
  return clip ? PlayLoopFrom(clip, 0, emitter, volume, pitch) : Ref<Source>();
}

Ref<Source> AudioManager::PlayNextPart(std::string_view clipName, int parts, Object* emitter) {
  constexpr int step = 2;  // skips the next part, as the last visit often reached it; an odd number lets all parts be played
  Asset<Sound> clip = Find(clipName);
  if (!clip) return {};
  int part = m_visits[std::string(clipName)]++ * step % parts;
  Ref<Source> voice = PlayLoopFrom(clip, clip->length() * part / parts, emitter, 0, 1);
  RaiseVoice(voice).Forget();
  return voice;
}

Ref<Source> AudioManager::PlayLoopFrom(const Asset<Sound>& clip, double from, Object* emitter, float volume, float pitch) {
  Ref<Source> voice = MakeVoice("Audio: " + clip->name(), clip, emitter, "Music");
  voice->from = from;
  voice->volume = volume;
  voice->pitch = pitch;
  voice->loop = true;
  voice->Play();
  return voice;
}

Ref<Source> AudioManager::PlayIntroThenLoop(std::string_view introClipName, std::string_view loopClipName, Object* emitter,
                                            float volume, float pitch) {
  static constexpr double headStart = 0.2;  // seconds until the start, in which both sources get ready
  Asset<Sound> introClip = Find(introClipName);
  if (!introClip) return {};
  Asset<Sound> loopClip = Find(loopClipName);
  if (!loopClip) return {};
  Ref<Source> intro = MakeVoice("IntroAudioSource_" + introClip->name(), introClip, emitter, "Music");
  Ref<Source> loop = MakeVoice("LoopSoundEmitter_" + loopClip->name(), loopClip, emitter, "Music");
  loop->loop = true;
  intro->volume = loop->volume = volume;
  intro->pitch = loop->pitch = pitch;
  double start = Audio().Time() + headStart;
  intro->PlayAt(start);
  loop->PlayAt(start + double(introClip->sampleCount()) / introClip->frequency() / pitch);
  return loop;
}

float AudioManager::StoredMusicLevel() const { return LevelOf(float(Prefs().GetInt(musicVolume)), lowestDeciblesBeforeMute); }

void AudioManager::SetMusicLevel(float decibels) {
  if (m_mixer) m_mixer->SetVolume(musicVolume, decibels);
}

Task<> AudioManager::RaiseMusic(float seconds) {
  float target = StoredMusicLevel();
  float start = m_mixer ? m_mixer->Volume(musicVolume).value_or(-80) : -80;
  for (float left = seconds; left > 0; left -= Time().delta) {
    SetMusicLevel(target + (start - target) * std::clamp(left / seconds, 0.f, 1.f));
    co_await NextFrame();
  }
  SetMusicLevel(target);
}

Task<> AudioManager::DuckMusic(float seconds, float minVol, bool autoFadeIn) {
  static constexpr float riseSeconds = 2;
  float initial = StoredMusicLevel();
  float floor = std::min(LevelOf(minVol, lowestDeciblesBeforeMute), initial);
  float fadeSeconds = std::min(seconds, 1.f), fadeLeft = fadeSeconds;
  for (float left = seconds; left > 0; left -= Time().delta) {
    SetMusicLevel(fadeLeft > 0 ? floor + (initial - floor) * std::clamp(fadeLeft / fadeSeconds, 0.f, 1.f) : floor);
    fadeLeft -= Time().delta;
    co_await NextFrame();
  }
  if (!autoFadeIn) co_return;
  co_await RaiseMusic(riseSeconds);
}

void AudioManager::GiveRoom(float seconds) {
  m_roomSeconds = std::max(m_roomSeconds, seconds);
  if (m_steppingBack.Done()) m_steppingBack = StepBack();
}

/// Makes the music quieter at once. When the time of GiveRoom() is over, the music slowly comes back.
Task<> AudioManager::StepBack() {
  static constexpr float deepest = -5, backSeconds = 0.05f, forwardSeconds = 1.5f;  // the first is in dB
  for (float level = 0; m_roomSeconds > 0 || level < 0; m_roomSeconds -= Time().delta) {
    level += Time().delta * (m_roomSeconds > 0 ? deepest / backSeconds : -deepest / forwardSeconds);
    level = std::clamp(level, deepest, 0.f);
    if (m_mixer) m_mixer->SetVolume(musicRoom, level);
    co_await NextFrame();
  }
}

/// Fades a sound in that begins in its middle, as it would click otherwise.
Task<> AudioManager::RaiseVoice(Ref<Source> source) {
  constexpr float seconds = 0.1f;
  for (float passed = 0; source && passed < seconds; passed += Time().delta) {
    source->volume = passed / seconds;
    co_await NextFrame();
  }
  if (source) source->volume = 1;
}

Task<> AudioManager::FadeVoice(Ref<Source> source, float seconds) {
  float initial = source ? source->volume : 0;
  for (float left = seconds; left > 0 && source; left -= Time().delta) {
    source->volume = std::clamp(left / seconds, 0.f, 1.f) * initial;
    co_await NextFrame();
  }
  if (source) source->Stop();
}
