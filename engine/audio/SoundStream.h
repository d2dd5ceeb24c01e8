#pragma once
#include <array>

#include "engine/audio/SoundFile.h"

/// Decodes a long sound, and gives the pieces to a source of the mixing library. Any thread may use it, but not two at once.
class SoundStream {
 public:
  /// Feed() must be called before so many samples have been mixed.
  static constexpr size_t longestBlock = 1024;

  SoundStream(uint32_t source, std::shared_ptr<const std::string> file, bool loop, size_t from);
  /// The source must have stopped.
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
