#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

/// Decodes a sound file piece by piece. Any thread may use it, but not two at once.
class SoundFile {
 public:
  /// Throws std::runtime_error if it isn't a sound with one or two channels.
  explicit SoundFile(std::shared_ptr<const std::string> bytes);
  ~SoundFile();

  int frequency() const;
  /// The number of samples of each channel.
  size_t sampleCount() const;
  /// Adds the next `count` samples to `out`, left and right in turn, and gives their number. Only at the end there are fewer.
  size_t Read(size_t count, std::vector<int16_t>& out);
  /// Goes on reading at this sample.
  void GoTo(size_t sample);

 private:
  struct State;
  std::unique_ptr<State> m_state;
};
