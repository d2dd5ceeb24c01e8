#pragma once
// The stored texts of shared records. A "$type" in them selects only the classes named here.
#include "game/records/player/PeriodicQueue.h"
#include "game/records/trainer/TrainerLook.h"

struct SkinJSONSerializer {
  static std::string Serialize(const Skin& skin);
  /// A plain skin for a text that can't be read.
  static Skin Deserialize(std::string_view text);
};

/// Compressed; plain JSON is read too.
struct OutfitJSONSerializer {
  static std::string Serialize(const std::vector<Outfit>& outfits);
  /// Nothing for a text that can't be read; it may be another player's.
  static std::vector<Outfit> Deserialize(std::string_view text);
};

struct RemoteConfigJSONSerializer {
  /// None for a text that holds no object.
  static std::optional<Json> Deserialize(std::string_view text);
};

struct AdChestPeriodicQueueConfigurationJSONSerializer {
  /// None for a text that can't be read.
  static std::optional<AdChestPeriodicQueueConfiguration> Deserialize(std::string_view text);
};

struct AdChestPeriodicQueueDataJSONSerializer {
  static std::string Serialize(const AdChestPeriodicQueueData& data);
  /// Throws what can't be read.
  static AdChestPeriodicQueueData Deserialize(std::string_view text);
};
