#include "engine/audio/SoundFile.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <sndfile.h>
#include <stdexcept>

struct SoundFile::State {
  std::shared_ptr<const std::string> bytes;
  sf_count_t place = 0;
  SF_INFO info{};
  SNDFILE* decoder = nullptr;
};

namespace {
/// Lets libsndfile read bytes in memory. F is SoundFile::State.
template <class F> SF_VIRTUAL_IO ReadsBytes() {
  SF_VIRTUAL_IO io{};
  io.get_filelen = [](void* user) { return sf_count_t(static_cast<F*>(user)->bytes->size()); };
  io.tell = [](void* user) { return static_cast<F*>(user)->place; };
  io.seek = [](sf_count_t offset, int whence, void* user) {
    auto& file = *static_cast<F*>(user);
    sf_count_t size = sf_count_t(file.bytes->size());
    sf_count_t from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? file.place : size;
    return file.place = std::clamp<sf_count_t>(from + offset, 0, size);
  };
  io.read = [](void* to, sf_count_t count, void* user) {
    auto& file = *static_cast<F*>(user);
    count = std::min(count, sf_count_t(file.bytes->size()) - file.place);
    std::memcpy(to, file.bytes->data() + file.place, size_t(count));
    file.place += count;
    return count;
  };
  return io;
}
}  // namespace

SoundFile::SoundFile(std::shared_ptr<const std::string> bytes) : m_state(std::make_unique<State>()) {
  m_state->bytes = std::move(bytes);
  SF_VIRTUAL_IO io = ReadsBytes<State>();
  m_state->decoder = sf_open_virtual(&io, SFM_READ, &m_state->info, m_state.get());
  if (!m_state->decoder) throw std::runtime_error(sf_strerror(nullptr));
  if (m_state->info.channels >= 1 && m_state->info.channels <= 2) return;
  sf_close(m_state->decoder);
  throw std::runtime_error("a sound has one or two channels");
}

SoundFile::~SoundFile() { sf_close(m_state->decoder); }

int SoundFile::frequency() const { return m_state->info.samplerate; }
size_t SoundFile::sampleCount() const { return size_t(m_state->info.frames); }

/// Both sides get the samples of a mono file, so that it is as loud as others.
size_t SoundFile::Read(size_t count, std::vector<int16_t>& out) {
  std::array<float, 4096> part;  // Vorbis samples may be above 1; read as whole numbers they would turn negative
  size_t channels = size_t(m_state->info.channels), done = 0;
  while (done < count) {
    sf_count_t wanted = sf_count_t(std::min(count - done, part.size() / channels));
    sf_count_t read = sf_readf_float(m_state->decoder, part.data(), wanted);
    if (read <= 0) break;
    for (size_t i = 0; i < size_t(read) * channels; i++) {
      auto sample = int16_t(std::lrint(std::clamp(part[i] * 32768, -32768.f, 32767.f)));
      out.push_back(sample);
      if (channels == 1) out.push_back(sample);
    }
    done += size_t(read);
  }
  return done;
}

void SoundFile::GoTo(size_t sample) { sf_seek(m_state->decoder, sf_count_t(sample), SEEK_SET); }
