#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/base/Dates.h"
#include "engine/base/Describe.h"

/// One monster of a team in the battle log.
struct MonsterBattleLogData {
  int raceID = 0;
  int level = 0;
  float hp = 0;  // which share of its health was left, from 0 (knocked out) to 1
  bool operator==(const MonsterBattleLogData&) const = default;
  DESCRIBE(MonsterBattleLogData, Nothing, FIELDS(raceID, level, hp))
};
using BattleLogTeam = std::array<MonsterBattleLogData, 5>;

/// One battle in a player's history.
struct BattleLogEntry {
  DateTime timeStamp;
  bool won = false;
  std::string opponentID;
  std::string opponentName;
  int playerFame = 0;
  int opponentFame = 0;
  BattleLogTeam opponentTeam;
  BattleLogTeam playerTeam;

  /// By how many knock-outs one side was ahead.
  int ResultDiff() const;
  /// Ignores the opponent's name, as it may have changed since the battle.
  bool operator==(const BattleLogEntry& other) const;
  DESCRIBE(BattleLogEntry, Nothing,
           FIELDS(timeStamp, won, opponentID, opponentName, playerFame, opponentFame, opponentTeam, playerTeam))

 private:
  mutable int resultDiff = -1;
};

/// A player's last battles, the oldest first.
class PlayerBattleLog {
 public:
  static constexpr size_t MAX_ENTRIES = 30;
  const std::vector<BattleLogEntry>& entries() const { return m_entries; }
  void AddEntry(BattleLogEntry newEntry);
  std::vector<BattleLogEntry> GetEntriesForPlayer(std::string_view playerId) const;

  /// Gives the compressed text that is stored.
  std::string Serialize() const;
  /// Appends the battles of a stored text. If it is damaged, the log says so, the result is false, and the battles before the
  /// damage are kept.
  bool Deserialize(std::string_view data);
  bool operator==(const PlayerBattleLog&) const = default;

 private:
  std::vector<BattleLogEntry> m_entries;
};
