#include "engine/audio/Audio.h"

#include <SDL.h>
#include <algorithm>
#include <cmath>
#include <sndfile.h>
#include <stdexcept>

#include "engine/audio/Mixing.h"
#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/base/Time.h"
#include "engine/device/App.h"

namespace {
/// Makes samples above 0.8 quieter, so that none reaches 1. Cutting them off would be heard.
float Soften(float sample) {
  float size = std::abs(sample);
  if (size <= 0.8f) return sample;
  return std::copysign(1 - 0.2f * std::exp((0.8f - size) / 0.2f), sample);
}

/// SDL calls this on a thread of its own.
void Fill(void*, Uint8* out, int bytes) {
  float* samples = reinterpret_cast<float*>(out);
  size_t count = size_t(bytes) / sizeof(float);
  Mixing::Get().Next(samples, count / 2);
  std::transform(samples, samples + count, samples, Soften);
}
}  // namespace

struct SoundRecorder {
  explicit SoundRecorder(const std::string& name) {
    SF_INFO info{0, Mixing::frequency, 2, SF_FORMAT_WAV | SF_FORMAT_PCM_16, 0, 0};
    file = sf_open(name.c_str(), SFM_WRITE, &info);
    if (!file) throw std::runtime_error(name + " can't be written: " + sf_strerror(nullptr));
  }
  ~SoundRecorder() { sf_close(file); }
  void Add(std::vector<float> samples) {
    std::ranges::transform(samples, samples.begin(), Soften);
    sf_writef_float(file, samples.data(), sf_count_t(samples.size() / 2));
  }
  SNDFILE* file;
};

AudioSystem& Audio() {
  Mixing::Get();  // made first, so that it is destroyed last
  static AudioSystem audio;
  return audio;
}

AudioSystem::~AudioSystem() { Stop(); }

double AudioSystem::Time() const { return double(Mixing::Get().clock()) / Mixing::frequency; }

void AudioSystem::StartAsAsked() {
  const std::vector<std::string>& words = App().arguments;
  auto asked = std::ranges::find(words, "--sound");
  if (asked != words.end() && asked + 1 != words.end()) return Record(asked[1]);
  if (!std::ranges::count(words, "--headless")) Start();
}

void AudioSystem::Record(const std::string& file) { m_recorder = std::make_shared<SoundRecorder>(file); }

void AudioSystem::Start() {
  if (m_started) return;
  m_started = true;
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) LogInfo("There is no sound output: {}", SDL_GetError());
  SDL_AddEventWatch(&AudioSystem::Watch, this);
  Open();
}

void AudioSystem::Stop() {
  if (!m_started) return;
  m_started = false;
  SDL_DelEventWatch(&AudioSystem::Watch, this);
  Close();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void AudioSystem::Open() {
  SDL_AudioSpec wanted{};
  wanted.freq = Mixing::frequency;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = Uint16(m_bufferSize);
  wanted.callback = Fill;
  m_device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  if (m_device)
    SDL_PauseAudioDevice(m_device, 0);
  else
    LogInfo("Sounds stay silent: {}", SDL_GetError());
}

void AudioSystem::Close() {
  if (m_device) SDL_CloseAudioDevice(m_device);
  m_device = 0;
}

void AudioSystem::Restart(int bufferSize) {
  m_bufferSize = std::clamp(bufferSize, 32, 8192);
  if (m_started) {
    Close();
    Open();
  }
  deviceChanged(false);
}

/// SDL may call this on another thread.
int AudioSystem::Watch(void* self, SDL_Event* event) {
  bool removed = event->type == SDL_AUDIODEVICEREMOVED, added = event->type == SDL_AUDIODEVICEADDED;
  if ((!removed && !added) || event->adevice.iscapture) return 0;
  Post([audio = static_cast<AudioSystem*>(self), removed, device = event->adevice.which] {
    if (!audio->m_started || (removed ? device != audio->m_device : audio->HasOutput())) return;
    audio->Close();
    audio->Open();
    audio->deviceChanged(true);
  });
  return 0;
}

std::vector<float> AudioSystem::Mix(size_t count) {
  std::vector<float> samples(2 * count);
  Mixing::Get().Next(samples.data(), count);
  return samples;
}

void AudioSystem::FollowFrame() {
  if (HasOutput() || m_frame == ::Time().frame) return;
  m_frame = ::Time().frame;
  static std::vector<float> unheard;
  auto count = size_t(std::min(::Time().realDelta, 1.f) * Mixing::frequency);
  unheard.resize(2 * count);
  Mixing::Get().Next(unheard.data(), count);
  if (m_recorder) m_recorder->Add(unheard);
}
