#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

/// Decodes a sound file piece by piece. Any thread, one at a time.
class SoundFile {
 public:
  /// Throws std::runtime_error for what is no sound of one or two channels.
  explicit SoundFile(std::shared_ptr<const std::string> bytes);
  ~SoundFile();

  int frequency() const;
  /// Per channel.
  size_t sampleCount() const;
  /// Adds the next samples, left and right in turn; fewer than `count` only at the end. Gives how many.
  size_t Read(size_t count, std::vector<int16_t>& out);
  /// The next one to be read.
  void GoTo(size_t sample);

 private:
  struct State;
  std::unique_ptr<State> m_state;
};
