#pragma once
#include "game/records/player/PeriodicQueueSystem.h"
#include "localworld/backend/LocalBackend.h"

/// A player's chests for watched advertisements. Making this object brings them up to date.
class LocalAdChests {
 public:
  LocalAdChests(LocalBackend& backend, LocalPlayer& player);
  std::string CompressedData() const;
  /// Throws NoEntries if none is ready.
  void Take();

 private:
  void Save() const;
  LocalPlayer& m_player;
  std::shared_ptr<AdChestPeriodicQueueData> m_data = std::make_shared<AdChestPeriodicQueueData>();
  std::optional<PeriodicQueueSystem<AdChestEntryData>> m_queue;
};
