#pragma once
// What the backend decides about chests and eggs: who gets one, when it opens, and what is inside.
#include "game/data/BackendResults.h"
#include "game/data/Containers.h"
#include "localworld/backend/LocalBackend.h"

/// Gives the player a chest. It is the one of this kind for the arena that the player has reached. Empty if there is no room for
/// it. Outside a call, the caller must save the player.
std::optional<ItemInstanceData> GrantChest(LocalBackend& backend, LocalPlayer& player, ChestType kind);
/// Null if such chests can't be won.
const ChestDef* ChestFor(const LocalBackend& backend, ChestType kind, int fame);

/// The definition of a chest or an egg. Null if the item is something else.
const ChestDef* ChestDefOf(const LocalBackend& backend, const ItemInstanceData& item);
const EggDef* EggDefOf(const LocalBackend& backend, const ItemInstanceData& item);
/// The player's chests of this kind, the oldest one first.
std::vector<ItemInstanceData> ChestsOf(const LocalBackend& backend, const LocalPlayer& player, ChestType kind);

/// Chooses the contents of a chest at random, and gives them to the player.
OpenChestResult GiveContents(LocalBackend& backend, LocalPlayer& player, const ChestDef& chest);
/// Gives the player the monster of an egg. It has the egg's rarity, or the next lower one. No race comes twice until the player
/// has had all.
ItemInstanceData Hatch(LocalBackend& backend, LocalPlayer& player, EggTag rarity);

/// When the player's chests or eggs began to unlock. This is stored in the player's own data, where the client reads it.
class ContainerTimers {
 public:
  /// `key` is UNLOCKING_CHESTS_KEY or UNLOCKING_EGGS_KEY.
  ContainerTimers(LocalPlayer& player, const char* key);
  /// DateTime::max if it hasn't begun.
  DateTime StartOf(const std::string& instanceId) const;
  const std::vector<UnlockingContainerData>& All() const { return m_timers; }
  void Start(const std::string& instanceId);
  /// Starts this one and stops all others. They begin again later.
  void StartAlone(const std::string& instanceId);
  void Forget(const std::string& instanceId);

 private:
  void Save();
  LocalPlayer& m_player;
  const char* m_key;
  std::vector<UnlockingContainerData> m_timers;
};
