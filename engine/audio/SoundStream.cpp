#include "engine/audio/SoundStream.h"

#include <AL/al.h>

SoundStream::SoundStream(uint32_t source, std::shared_ptr<const std::string> file, bool loop, size_t from)
    : m_source(source), m_file(std::move(file)), m_loop(loop) {
  if (from > 0) m_file.GoTo(from);
  alGenBuffers(ALsizei(m_buffers.size()), m_buffers.data());
  for (uint32_t buffer : m_buffers) Add(buffer);
}

SoundStream::~SoundStream() {
  alSourcei(m_source, AL_BUFFER, 0);
  alDeleteBuffers(ALsizei(m_buffers.size()), m_buffers.data());
}

void SoundStream::Feed() {
  ALint played = 0;
  alGetSourcei(m_source, AL_BUFFERS_PROCESSED, &played);
  for (; played > 0; played--) {
    ALuint buffer = 0;
    alSourceUnqueueBuffers(m_source, 1, &buffer);
    Add(buffer);
  }
}

/// Adds nothing when the sound is over. A loop begins again in the middle of a piece.
void SoundStream::Add(uint32_t buffer) {
  constexpr size_t pieceLength = 8 * longestBlock;  // enough even if it is played several times as fast
  m_samples.clear();
  size_t missing = pieceLength - m_file.Read(pieceLength, m_samples);
  while (missing > 0 && m_loop) {
    m_file.GoTo(0);
    size_t read = m_file.Read(missing, m_samples);
    if (read == 0) break;
    missing -= read;
  }
  if (m_samples.empty()) return;
  alBufferData(buffer, AL_FORMAT_STEREO16, m_samples.data(), ALsizei(m_samples.size() * sizeof(int16_t)), m_file.frequency());
  alSourceQueueBuffers(m_source, 1, &buffer);
}
