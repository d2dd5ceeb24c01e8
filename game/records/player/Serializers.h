#pragma once
// How shared records are stored as texts. A "$type" in a text can only select classes that are named here.
#include "game/records/player/PeriodicQueue.h"
#include "game/records/trainer/TrainerLook.h"

struct SkinJSONSerializer {
  static std::string Serialize(const Skin& skin);
  /// Gives a plain skin if the text can't be read.
  static Skin Deserialize(std::string_view text);
};

/// Writes compressed texts, and reads plain JSON, too.
struct OutfitJSONSerializer {
  static std::string Serialize(const std::vector<Outfit>& outfits);
  /// Gives an empty list if the text can't be read, as it may be another player's.
  static std::vector<Outfit> Deserialize(std::string_view text);
};

struct RemoteConfigJSONSerializer {
  /// Empty unless the text is a JSON object.
  static std::optional<Json> Deserialize(std::string_view text);
};

struct AdChestPeriodicQueueConfigurationJSONSerializer {
  /// Empty if the text can't be read.
  static std::optional<AdChestPeriodicQueueConfiguration> Deserialize(std::string_view text);
};

struct AdChestPeriodicQueueDataJSONSerializer {
  static std::string Serialize(const AdChestPeriodicQueueData& data);
  /// Throws if the text can't be read.
  static AdChestPeriodicQueueData Deserialize(std::string_view text);
};
