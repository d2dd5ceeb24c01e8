#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

/// A sound, ready to be mixed. An asset: files of the kinds "flac", "ogg" and "wav". A long one stays as it is in its file, and
/// is decoded while it plays.
class Sound {
 public:
  /// Left and right in turn.
  Sound(std::string name, const std::vector<int16_t>& samples, int frequency);
  /// From a file's bytes, to be decoded while it plays.
  Sound(std::string name, std::shared_ptr<const std::string> file);
  Sound(const Sound&) = delete;
  ~Sound();

  const std::string& name() const { return m_name; }
  /// Per channel.
  size_t sampleCount() const { return m_count; }
  int frequency() const { return m_frequency; }
  /// In seconds.
  double length() const { return double(m_count) / m_frequency; }
  /// None of a long one …
  uint32_t buffer() const { return m_buffer; }
  /// … which has its file instead.
  const std::shared_ptr<const std::string>& file() const { return m_file; }

 private:
  std::string m_name;
  std::shared_ptr<const std::string> m_file;
  size_t m_count = 0;
  int m_frequency = 0;
  uint32_t m_buffer = 0;
};

void RegisterSoundLoader();
/// Adds the game's sounds, which the build made beside the program, to the catalogue: "sounds/ButtonClick". Once, at the start.
void AddSounds();
