#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// A group of sources whose volume can be set. The volume of the groups above it counts, too.
struct MixerGroup {
  std::string name;
  std::string path;    // "Master/Music"
  std::string volume;  // the name for SetVolume()
  float decibels = 0;
  std::shared_ptr<MixerGroup> parent;

  /// By which factor it makes sounds louder or quieter. At −80 dB or less it is 0.
  float Gain() const;
};

/// All groups of sources. Its file has the kind "mixer" and a group in each line, `Music  volume=MusicVolume`, with more blanks
/// than the line of its parent.
class Mixer {
 public:
  explicit Mixer(std::string_view text);

  /// All groups whose path contains this, parents first.
  std::vector<std::shared_ptr<MixerGroup>> Groups(std::string_view partOfPath) const;
  /// The volume in dB. Nothing for an unknown name.
  std::optional<float> Volume(std::string_view name) const;
  /// False for an unknown name.
  bool SetVolume(std::string_view name, float decibels);

 private:
  std::vector<std::shared_ptr<MixerGroup>> m_groups;
};

void RegisterMixerLoader();
