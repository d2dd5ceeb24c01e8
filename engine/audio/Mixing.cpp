#include "engine/audio/Mixing.h"

#include <AL/alc.h>
#include <AL/alext.h>
#include <algorithm>
#include <limits>
#include <stdexcept>
#include <utility>

namespace {
template <class F> F Extension(const char* name) { return reinterpret_cast<F>(alcGetProcAddress(nullptr, name)); }
}  // namespace

Mixing& Mixing::Get() {
  static Mixing mixing;
  return mixing;
}

Mixing::Mixing() {
  auto* device = Extension<LPALCLOOPBACKOPENDEVICESOFT>("alcLoopbackOpenDeviceSOFT")(nullptr);
  const ALCint format[] = {
      ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT, ALC_FREQUENCY, frequency, 0};
  ALCcontext* context = device ? alcCreateContext(device, format) : nullptr;
  if (!context || !alcMakeContextCurrent(context)) throw std::runtime_error("sounds cannot be mixed on this machine");
  m_device = device;
  m_context = context;
}

Mixing::~Mixing() {
  for (const Ending& ending : m_endings) Release(ending.source);
  m_endings.clear();
  m_streams.clear();
  alcMakeContextCurrent(nullptr);
  alcDestroyContext(static_cast<ALCcontext*>(m_context));
  alcCloseDevice(static_cast<ALCdevice*>(m_device));
}

uint64_t Mixing::StartDue() {
  std::lock_guard guard(m_lock);
  uint64_t next = m_streams.empty() ? std::numeric_limits<uint64_t>::max() : SoundStream::longestBlock;
  for (auto& [source, stream] : m_streams) stream.Feed();
  std::erase_if(m_endings, [&](Ending& ending) {
    if (!std::exchange(ending.hasFaded, true)) return false;
    Release(ending.source);
    return true;
  });
  std::erase_if(m_starts, [&](const Start& start) {
    if (start.time <= m_clock) {
      alSourcePlay(start.source);
      return true;
    }
    next = std::min(next, start.time - m_clock);
    return false;
  });
  return next;
}

void Mixing::Next(float* out, size_t count) {
  static const auto render = Extension<LPALCRENDERSAMPLESSOFT>("alcRenderSamplesSOFT");
  while (count > 0) {
    size_t block = size_t(std::min<uint64_t>(count, StartDue()));
    render(static_cast<ALCdevice*>(m_device), out, ALCsizei(block));
    m_clock += block;
    out += 2 * block;
    count -= block;
  }
}

void Mixing::StartAt(uint32_t source, uint64_t time) {
  std::lock_guard guard(m_lock);
  m_starts.push_back({source, time});
}

void Mixing::End(uint32_t source, std::shared_ptr<const void> sound) {
  std::lock_guard guard(m_lock);
  std::erase_if(m_starts, [&](const Start& start) { return start.source == source; });
  ALint state = 0;
  ALfloat volume = 0;
  alGetSourcei(source, AL_SOURCE_STATE, &state);
  alGetSourcef(source, AL_GAIN, &volume);
  if (state != AL_PLAYING || volume <= 0) return Release(source);
  alSourcef(source, AL_GAIN, 0);  // OpenAL changes the volume gradually, so this causes no click
  m_endings.push_back({source, std::move(sound)});
}

void Mixing::Release(uint32_t source) {
  alSourceStop(source);
  m_streams.erase(source);
  alDeleteSources(1, &source);
}

void Mixing::Stream(uint32_t source, std::shared_ptr<const std::string> file, bool loop, size_t from) {
  std::lock_guard guard(m_lock);
  m_streams.try_emplace(source, source, std::move(file), loop, from);
}

void Mixing::SetLoop(uint32_t source, bool loop) {
  std::lock_guard guard(m_lock);
  auto stream = m_streams.find(source);
  if (stream != m_streams.end())
    stream->second.SetLoop(loop);
  else
    alSourcei(source, AL_LOOPING, loop);
}

bool Mixing::IsActive(uint32_t source) {
  std::lock_guard guard(m_lock);
  if (std::ranges::count(m_starts, source, &Start::source)) return true;
  ALint state = 0;
  alGetSourcei(source, AL_SOURCE_STATE, &state);
  return state == AL_PLAYING;
}
