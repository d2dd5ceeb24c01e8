#pragma once
// What the backend decides about chests and eggs: who gets one, whose timer runs, what is inside.
#include "game/data/BackendResults.h"
#include "game/data/Containers.h"
#include "localworld/backend/LocalBackend.h"

/// Puts a chest into the player's inventory: that of its kind (Battle, Daily) for the arena that the player has reached. None
/// while all places for such chests are taken. Whoever isn't in the middle of a call saves the player afterwards.
std::optional<ItemInstanceData> GrantChest(LocalBackend& backend, LocalPlayer& player, ChestType kind);
/// None for a kind that isn't won.
const ChestDef* ChestFor(const LocalBackend& backend, ChestType kind, int fame);

/// The definition that an item's id names; none for other items.
const ChestDef* ChestDefOf(const LocalBackend& backend, const ItemInstanceData& item);
const EggDef* EggDefOf(const LocalBackend& backend, const ItemInstanceData& item);
/// The player's chests of that kind, the oldest first.
std::vector<ItemInstanceData> ChestsOf(const LocalBackend& backend, const LocalPlayer& player, ChestType kind);

/// Rolls what the chest holds, and hands it to the player.
OpenChestResult GiveContents(LocalBackend& backend, LocalPlayer& player, const ChestDef& chest);
/// Hands the player the monster that such an egg hatches, of its rarity or the one below. No race comes again before all others.
ItemInstanceData Hatch(LocalBackend& backend, LocalPlayer& player, EggTag rarity);

/// When the player's chests, or eggs, began to open. Kept in the player's own data, where the client reads them.
class ContainerTimers {
 public:
  /// `key`: UNLOCKING_CHESTS_KEY or UNLOCKING_EGGS_KEY.
  ContainerTimers(LocalPlayer& player, const char* key);
  /// DateTime::max for one that hasn't.
  DateTime StartOf(const std::string& instanceId) const;
  const std::vector<UnlockingContainerData>& All() const { return m_timers; }
  void Start(const std::string& instanceId);
  /// The others begin again later.
  void StartAlone(const std::string& instanceId);
  void Forget(const std::string& instanceId);

 private:
  void Save();
  LocalPlayer& m_player;
  const char* m_key;
  std::vector<UnlockingContainerData> m_timers;
};
