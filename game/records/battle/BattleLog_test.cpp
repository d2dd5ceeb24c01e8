#include "game/records/battle/BattleLog.h"

#include "engine/base/Codec.h"
#include "engine/testing/Testing.h"

namespace {
BattleLogEntry Entry(int minute, std::string opponent, int beatenOpponents = 0, int beatenOwn = 0) {
  BattleLogEntry entry;
  entry.timeStamp = *DateTime::Of({2024, 5, 17, 9, minute});
  entry.opponentID = opponent;
  entry.opponentName = "Ärger";
  entry.playerFame = -3;
  for (int i = 0; i < 5; i++) {
    entry.opponentTeam[size_t(i)] = {i + 1, 10, i < beatenOpponents ? 0 : 0.5f};
    entry.playerTeam[size_t(i)] = {i + 1, 10, i < beatenOwn ? 0 : 1.0f};
  }
  return entry;
}
}  // namespace

TEST(BattleLog, HoldsTheLastBattles) {
  PlayerBattleLog log;
  for (int i = 0; i < 31; i++) log.AddEntry(Entry(i, i % 2 ? "odd" : "even"));
  EXPECT_EQ(log.entries().size(), PlayerBattleLog::MAX_ENTRIES);
  EXPECT_EQ(log.entries()[0].opponentID, "odd");
  EXPECT_EQ(log.GetEntriesForPlayer("odd").size(), 15u);

  BattleLogEntry entry = Entry(1, "x", 2, 5);
  EXPECT_EQ(entry.ResultDiff(), 3);
  entry.opponentTeam = {};
  EXPECT_EQ(entry.ResultDiff(), 3);
}

TEST(BattleLog, ItsTextComesBack) {
  PlayerBattleLog log, read;
  log.AddEntry(Entry(1, "abc", 1));
  log.AddEntry(Entry(2, std::string(200, 'd')));
  EXPECT_TRUE(read.Deserialize(log.Serialize()));
  EXPECT_EQ(read, log);
  EXPECT_EQ(read.entries()[1].opponentName, "Ärger");
  std::string bytes = *Gunzip(*FromBase64(log.Serialize()), 10000);
  std::string time = Entry(1, "").timeStamp.Text();
  EXPECT_EQ(bytes.size(), 2 * (1 + time.size() + 1 + 7 + 4 + 4 + 70) + 4 + 202);

  ExpectLog("Error deserializing battle log: ");
  PlayerBattleLog cut;
  EXPECT_FALSE(cut.Deserialize(ToBase64(Gzip(bytes.substr(0, bytes.size() - 1)))));
  EXPECT_EQ(cut.entries().size(), 1u);
  EXPECT_FALSE(cut.Deserialize("H4sI"));
  EXPECT_EQ(cut.entries().size(), 1u);
}
