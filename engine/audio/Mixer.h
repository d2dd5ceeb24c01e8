#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// A branch of the mixer. Its sources are as loud as it and all groups above it allow.
struct MixerGroup {
  std::string name;
  std::string path;    // "Master/Music"
  std::string volume;  // the name that sets its level
  float decibels = 0;
  std::shared_ptr<MixerGroup> parent;

  /// What samples are multiplied with; 0 from −80 dB down.
  float Gain() const;
};

/// The groups that sources play through. An asset of the kind "mixer": a group a line, indented below its parent,
/// `Music  volume=MusicVolume`.
class Mixer {
 public:
  explicit Mixer(std::string_view text);

  /// All groups with this in their path, parents first.
  std::vector<std::shared_ptr<MixerGroup>> Groups(std::string_view partOfPath) const;
  /// In dB; none for an unknown name.
  std::optional<float> Volume(std::string_view name) const;
  /// False for an unknown name.
  bool SetVolume(std::string_view name, float decibels);

 private:
  std::vector<std::shared_ptr<MixerGroup>> m_groups;
};

void RegisterMixerLoader();
