#include "engine/audio/Sound.h"

#include <AL/al.h>
#include <filesystem>

#include "engine/assets/AssetStore.h"
#include "engine/assets/Content.h"
#include "engine/audio/Mixing.h"
#include "engine/audio/SoundFile.h"
#include "engine/base/Log.h"
#include "engine/device/Files.h"

Sound::Sound(std::string name, const std::vector<int16_t>& samples, int frequency)
    : m_name(std::move(name)), m_count(samples.size() / 2), m_frequency(frequency) {
  Mixing::Get();
  alGenBuffers(1, &m_buffer);
  alBufferData(m_buffer, AL_FORMAT_STEREO16, samples.data(), ALsizei(samples.size() * sizeof(int16_t)), frequency);
}

Sound::Sound(std::string name, std::shared_ptr<const std::string> file) : m_name(std::move(name)), m_file(std::move(file)) {
  Mixing::Get();  // the first call takes a while, so it is made here, on the thread that reads
  SoundFile opened(m_file);
  m_count = opened.sampleCount();
  m_frequency = opened.frequency();
}

Sound::~Sound() {
  if (m_buffer) alDeleteBuffers(1, &m_buffer);
}

namespace {
constexpr double longSound = 4;  // seconds; longer sounds are decoded while they play, as otherwise a frame would take too long

/// Runs on a worker thread.
std::shared_ptr<Sound> Decode(const AssetFile& source) {
  auto bytes = std::make_shared<const std::string>(source.bytes);
  SoundFile file(bytes);
  std::string name = source.entry.address.substr(source.entry.address.rfind('/') + 1);
  if (double(file.sampleCount()) / file.frequency() >= longSound)
    return std::make_shared<Sound>(std::move(name), std::move(bytes));
  std::vector<int16_t> samples;
  samples.reserve(file.sampleCount() * 2);
  file.Read(file.sampleCount(), samples);
  return std::make_shared<Sound>(std::move(name), samples, file.frequency());
}
}  // namespace

void AddSounds() {
  std::filesystem::path folder = Files().program.Path("sounds");
  if (!AddMadeContent(folder)) LogError("There are no sounds beside the program, in {}", folder.string());
}

void RegisterSoundLoader() {
  Assets().AddSimpleLoader<Sound, std::shared_ptr<Sound>>({"flac", "ogg", "wav"}, Decode,
                                                          [](std::shared_ptr<Sound> sound) { return sound; });
}
