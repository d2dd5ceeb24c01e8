#include "engine/audio/Sound.h"

#include <AL/al.h>
#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <memory>
#include <sndfile.h>
#include <stdexcept>

#include "engine/assets/AssetStore.h"
#include "engine/assets/Content.h"
#include "engine/audio/Mixing.h"
#include "engine/base/Log.h"
#include "engine/device/Files.h"

Sound::Sound(std::string name, const std::vector<int16_t>& samples, int frequency)
    : m_name(std::move(name)), m_count(samples.size() / 2), m_frequency(frequency) {
  Mixing::Get();
  alGenBuffers(1, &m_buffer);
  alBufferData(m_buffer, AL_FORMAT_STEREO16, samples.data(), ALsizei(samples.size() * sizeof(int16_t)), frequency);
}

Sound::~Sound() { alDeleteBuffers(1, &m_buffer); }

namespace {
struct ByteFile {
  const std::string& bytes;
  sf_count_t place = 0;
};

SF_VIRTUAL_IO ReadsBytes() {
  SF_VIRTUAL_IO io{};
  io.get_filelen = [](void* user) { return sf_count_t(static_cast<ByteFile*>(user)->bytes.size()); };
  io.tell = [](void* user) { return static_cast<ByteFile*>(user)->place; };
  io.seek = [](sf_count_t offset, int whence, void* user) {
    auto& file = *static_cast<ByteFile*>(user);
    sf_count_t size = sf_count_t(file.bytes.size());
    sf_count_t from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? file.place : size;
    return file.place = std::clamp<sf_count_t>(from + offset, 0, size);
  };
  io.read = [](void* to, sf_count_t count, void* user) {
    auto& file = *static_cast<ByteFile*>(user);
    count = std::min(count, sf_count_t(file.bytes.size()) - file.place);
    std::memcpy(to, file.bytes.data() + file.place, size_t(count));
    file.place += count;
    return count;
  };
  return io;
}

/// On a worker thread. Mono becomes stereo, so that no sound is quieter than its file.
std::shared_ptr<Sound> Decode(const AssetFile& source) {
  ByteFile file{source.bytes};
  SF_VIRTUAL_IO io = ReadsBytes();
  SF_INFO info{};
  std::unique_ptr<SNDFILE, decltype(&sf_close)> decoder(sf_open_virtual(&io, SFM_READ, &info, &file), sf_close);
  if (!decoder) throw std::runtime_error(sf_strerror(nullptr));
  if (info.channels < 1 || info.channels > 2) throw std::runtime_error("a sound has one or two channels");
  std::vector<int16_t> samples;
  samples.reserve(size_t(info.frames) * size_t(info.channels));
  std::array<float, 4096> part;  // Vorbis may go beyond 1, and would turn over if it were read as whole numbers
  while (sf_count_t read = sf_read_float(decoder.get(), part.data(), sf_count_t(part.size())))
    for (sf_count_t i = 0; i < read; i++)
      samples.push_back(int16_t(std::lrint(std::clamp(part[size_t(i)] * 32768, -32768.f, 32767.f))));
  if (info.channels == 1) {
    std::vector<int16_t> both;
    both.reserve(samples.size() * 2);
    for (int16_t sample : samples) both.insert(both.end(), 2, sample);
    samples = std::move(both);
  }
  std::string name = source.entry.address.substr(source.entry.address.rfind('/') + 1);
  return std::make_shared<Sound>(std::move(name), samples, info.samplerate);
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
