#pragma once
#include <cstdint>
#include <string>
#include <vector>

/// A decoded sound, ready to be mixed. An asset: files of the kinds "flac", "ogg" and "wav".
class Sound {
 public:
  /// Left and right in turn.
  Sound(std::string name, const std::vector<int16_t>& samples, int frequency);
  Sound(const Sound&) = delete;
  ~Sound();

  const std::string& name() const { return m_name; }
  /// Per channel.
  size_t sampleCount() const { return m_count; }
  int frequency() const { return m_frequency; }
  /// In seconds.
  double length() const { return double(m_count) / m_frequency; }
  uint32_t buffer() const { return m_buffer; }

 private:
  std::string m_name;
  size_t m_count;
  int m_frequency;
  uint32_t m_buffer = 0;
};

void RegisterSoundLoader();
/// Adds the game's sounds, which the build made beside the program, to the catalogue: "sounds/ButtonClick". Once, at the start.
void AddSounds();
