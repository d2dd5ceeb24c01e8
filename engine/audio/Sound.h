#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

/// A sound of a "flac", "ogg" or "wav" file. A long one isn't decoded until it is played.
class Sound {
 public:
  /// Makes a sound of samples, left and right in turn.
  Sound(std::string name, const std::vector<int16_t>& samples, int frequency);
  /// Makes a long sound of a file's bytes.
  Sound(std::string name, std::shared_ptr<const std::string> file);
  Sound(const Sound&) = delete;
  ~Sound();

  const std::string& name() const { return m_name; }
  /// The number of samples of each channel.
  size_t sampleCount() const { return m_count; }
  int frequency() const { return m_frequency; }
  /// The length in seconds.
  double length() const { return double(m_count) / m_frequency; }
  /// The mixing library's number for it. 0 for a long sound …
  uint32_t buffer() const { return m_buffer; }
  /// … which has this instead.
  const std::shared_ptr<const std::string>& file() const { return m_file; }

 private:
  std::string m_name;
  std::shared_ptr<const std::string> m_file;
  size_t m_count = 0;
  int m_frequency = 0;
  uint32_t m_buffer = 0;
};

void RegisterSoundLoader();
/// Adds the sounds that the build has made to the catalogue: "sounds/ButtonClick". Call this once, at the start.
void AddSounds();
