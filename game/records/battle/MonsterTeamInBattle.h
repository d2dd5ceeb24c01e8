#pragma once
#include "game/records/battle/MonsterDataInBattle.h"

/// A player's team in a battle. The monster in slot 0 fights, and the others wait. Any slot may be empty. All who show or move a
/// monster share its record.
struct MonsterTeamInBattle {
  static constexpr int NumOfMonsterSlots = 5;
  using Slots = std::array<std::shared_ptr<MonsterDataInBattle>, NumOfMonsterSlots>;
  OptionalText name;
  int points = 0;
  Slots monsters;

  /// Copies the team for another battle, together with its monsters.
  MonsterTeamInBattle ForNewBattle() const;

  int GetNumMonsters() const;
  int NumMonstersAlive() const;
  int GetMaxLevel() const;
  /// Null if the slot is empty or doesn't exist.
  std::shared_ptr<MonsterDataInBattle> GetMonster(int index) const { return HasSlot(index) ? monsters[size_t(index)] : nullptr; }
  void SetMonster(int index, std::shared_ptr<MonsterDataInBattle> monsterData);
  /// The slot of the monster with the same UID, or -1.
  int GetMonsterIndex(const MonsterData& monster) const;

  /// Exchanges two slots. False if one of them doesn't exist; then nothing changes.
  bool SwapMonster(int fromIndex, int toIndex);
  /// Brings a monster to the front in place of the knocked-out one, which goes to the last slot.
  bool SwapDeadMonster(int toIndex);
  BattleLogTeam GetLogData() const;

  DESCRIBE(MonsterTeamInBattle, Nothing, FIELDS(name, points, monsters))

 private:
  static bool HasSlot(int index) { return index >= 0 && index < NumOfMonsterSlots; }
};

/// Peers only get the name and the slots that aren't empty.
void WriteValue(ByteWriter& writer, const MonsterTeamInBattle& in);
void ReadValue(ByteReader& reader, MonsterTeamInBattle& out);
