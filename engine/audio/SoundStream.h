#pragma once
#include <array>

#include "engine/audio/SoundFile.h"

/// Keeps a source of the mixing library supplied with the next pieces of a long sound. Any thread, one at a time.
class SoundStream {
 public:
  /// At most so many samples may be mixed between two calls of Feed().
  static constexpr size_t longestBlock = 1024;

  SoundStream(uint32_t source, std::shared_ptr<const std::string> file, bool loop, size_t from);
  /// The source has stopped.
  ~SoundStream();
  void Feed();
  void SetLoop(bool loop) { m_loop = loop; }

 private:
  void Add(uint32_t buffer);

  uint32_t m_source;
  SoundFile m_file;
  bool m_loop;
  std::array<uint32_t, 3> m_buffers{};
  std::vector<int16_t> m_samples;
};
