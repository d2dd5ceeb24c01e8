#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/base/Dates.h"
#include "engine/base/Describe.h"

/// One monster of a logged team.
struct MonsterBattleLogData {
  int raceID = 0;
  int level = 0;
  float hp = 0;  // the share that remained; 0: knocked out
  bool operator==(const MonsterBattleLogData&) const = default;
  DESCRIBE(MonsterBattleLogData, Nothing, FIELDS(raceID, level, hp))
};
using BattleLogTeam = std::array<MonsterBattleLogData, 5>;

/// One battle of a player's history.
struct BattleLogEntry {
  DateTime timeStamp;
  bool won = false;
  std::string opponentID;
  std::string opponentName;
  int playerFame = 0;
  int opponentFame = 0;
  BattleLogTeam opponentTeam;
  BattleLogTeam playerTeam;

  /// By how many knock-outs one side was ahead; reckoned at the first call.
  int ResultDiff() const;
  /// Ignores the opponent's name, which may have changed since.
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

  /// The compressed text that is stored.
  std::string Serialize() const;
  /// Appends what the text holds. False when it is damaged: the log says so, and what came before the damage stays.
  bool Deserialize(std::string_view data);
  bool operator==(const PlayerBattleLog&) const = default;

 private:
  std::vector<BattleLogEntry> m_entries;
};
