#include "localworld/battles/Rewards.h"

#include "game/base/DataKeys.h"
#include "game/data/GameDataLookups.h"
#include "game/data/PlayerProfileData.h"
#include "game/data/PlayerRecords.h"
#include "localworld/chests/LocalChests.h"
#include "localworld/lessons/LessonBattles.h"
#include "localworld/lessons/Lessons.h"

namespace {
/// A victory over a stronger player brings more fame. Against bots all changes are halved. Nobody can fall back out of an arena.
int FameChange(int own, int theirs, bool won, bool againstBot) {
  int difference = std::clamp((theirs - own) / 20, -10, 10);
  int change = won ? 30 + difference : difference - 20;
  if (againstBot) change /= 2;
  int reached = 0;
  for (const RankDef& rank : Tables().RankDefs)
    if (rank.minRankPoints <= own) reached = std::max(reached, rank.minRankPoints);
  return std::max(change, reached - own);
}

/// Whether the monster was on the field. The time alone doesn't say so, as it begins again when the monster leaves.
bool HasFought(const MonsterStatistics& done) {
  return done.timeInCurrentBattle > 0 || done.damageDoneInCurrentBattle > 0 || done.damageReceivedInCurrentBattle > 0;
}

/// Counts in how many battles each monster has fought. All forms of a monster have one count.
void CountMonsters(LocalPlayer& player, const MonsterTeamInBattle& team, const Verdict& verdict) {
  std::map<std::string, MonsterUsageInBattleCount> counts;
  ReadStored(MONSTER_USAGE_KEY, player.ReadOnlyData(MONSTER_USAGE_KEY), counts);
  for (auto& monster : team.monsters) {
    if (!monster || !HasFought(monster->statistics)) continue;
    MonsterUsageInBattleCount& count = counts[GetFirstPreevoRaceIdFromMonster(monster->monsterRaceID)];
    (verdict.won ? count.win : verdict.lost ? count.lose : count.draw)++;
  }
  player.SetReadOnlyData(MONSTER_USAGE_KEY, WriteJson(counts).Text());
}
}  // namespace

Verdict VerdictFor(const Outcome& outcome) {
  Verdict verdict;
  verdict.won = outcome.won;
  verdict.lost = outcome.lost;
  verdict.reward.koCount = outcome.knockOuts;
  if (verdict.won || verdict.lost)
    verdict.fameChange = FameChange(outcome.fame, outcome.othersFame, verdict.won, outcome.againstBot);
  verdict.reward.famePoints = std::abs(verdict.fameChange);
  if (verdict.won) verdict.reward.gold = 20 + 5 * GetArenaForFame(outcome.fame);
  return verdict;
}

BattleRewardData GiveReward(LocalBackend& backend, const BattleRoom& room, size_t playerNumber, bool isFriendly) {
  if (isFriendly) return {};  // not even knock-outs, as the menu would show them for a moment
  const Player &own = room.player(playerNumber), &other = room.player(1 - playerNumber);
  std::optional<BattleResult> result = room.battle().CurrentBattleResult();
  Verdict verdict = VerdictFor({.won = Battle::IsWinner(own.TeamNumber(), result),
                                .lost = Battle::IsWinner(other.TeamNumber(), result),
                                .knockOuts = room.KnockOutsOf(playerNumber),
                                .fame = own.PlayerFame,
                                .othersFame = other.PlayerFame,
                                .againstBot = own.IsBot() || other.IsBot()});
  LocalPlayer* player = backend.players.Find(own.PlayerId());
  if (!player) return verdict.reward;
  CountMonsters(*player, own.MonsterTeam(), verdict);
  BattleRewardData reward = Pay(backend, player, verdict);
  backend.players.Save(*player);
  return reward;
}

namespace {
/// Lessons bring no fame. The last one brings what is missing for the next arena.
int FameOfLesson(const LocalPlayer& player, int fame, bool won) {
  return won && HasTest(player) ? std::max(0, Tables().RankDefs[1]->minRankPoints - fame) : 0;
}
}  // namespace

BattleRewardData Pay(LocalBackend& backend, LocalPlayer* player, Verdict verdict) {
  int& fame = player->statistics[FAME_KEY];  // read again, as the season may have ended during the battle
  bool isLesson = HasLesson(*player);
  if (isLesson) verdict.fameChange = verdict.reward.famePoints = FameOfLesson(*player, fame, verdict.won);
  player->currencies[PlayfabKeys::CURRENCY_NAME_GOLD] += verdict.reward.gold;
  fame = std::max(0, fame + verdict.fameChange);
  player->statistics[FAME_HIDDEN_KEY] = fame;
  player->statistics[DAILY_KILLS_COUNTER_KEY] += verdict.reward.koCount;
  player->statistics["Wins"] += verdict.won;
  player->statistics["Loses"] += verdict.lost;
  int highest = ParseNumber<int>(player->ReadOnlyData(HIGHEST_FAME_KEY)).value_or(0);
  player->SetReadOnlyData(HIGHEST_FAME_KEY, std::to_string(std::max(highest, fame)));
  std::optional<ItemInstanceData> chest;
  if (verdict.won && !player->isBot)
    chest = isLesson ? ApplyDeed(backend, *player, Deed::Battle) : GrantChest(backend, *player, ChestType::Battle);
  if (const ChestDef* won = chest ? ChestDefOf(backend, *chest) : nullptr) {
    verdict.reward.chestId = won->id;
    verdict.reward.chestType = won->chestType;
  }
  return verdict.reward;
}
