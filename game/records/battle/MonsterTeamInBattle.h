#pragma once
#include "game/records/battle/MonsterDataInBattle.h"

/// A player's team in a battle. Slot 0 fights, the others wait; any slot may be empty.
/// Whoever shows or moves a monster shares its record.
struct MonsterTeamInBattle {
  static constexpr int NumOfMonsterSlots = 5;
  using Slots = std::array<std::shared_ptr<MonsterDataInBattle>, NumOfMonsterSlots>;
  OptionalText name;
  int points = 0;
  Slots monsters;

  /// The same team for a new battle, with monsters of its own.
  MonsterTeamInBattle ForNewBattle() const;

  int GetNumMonsters() const;
  int NumMonstersAlive() const;
  int GetMaxLevel() const;
  /// None for an empty slot and for an index without a slot.
  std::shared_ptr<MonsterDataInBattle> GetMonster(int index) const { return HasSlot(index) ? monsters[size_t(index)] : nullptr; }
  void SetMonster(int index, std::shared_ptr<MonsterDataInBattle> monsterData);
  /// The slot of the monster with the same UID, or -1.
  int GetMonsterIndex(const MonsterData& monster) const;

  /// Exchanges two slots; false, and nothing changed, for an index without a slot.
  bool SwapMonster(int fromIndex, int toIndex);
  /// The monster of that slot goes to the front, the knocked-out one from there to the very end.
  bool SwapDeadMonster(int toIndex);
  BattleLogTeam GetLogData() const;

  DESCRIBE(MonsterTeamInBattle, Nothing, FIELDS(name, points, monsters))

 private:
  static bool HasSlot(int index) { return index >= 0 && index < NumOfMonsterSlots; }
};

/// Peers get the name and the occupied slots.
void WriteValue(ByteWriter& writer, const MonsterTeamInBattle& in);
void ReadValue(ByteReader& reader, MonsterTeamInBattle& out);
