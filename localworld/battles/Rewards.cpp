#include "localworld/battles/Rewards.h"

#include "game/base/DataKeys.h"
#include "game/data/GameDataLookups.h"
#include "game/records/player/PlayfabKeys.h"
#include "localworld/chests/LocalChests.h"
#include "localworld/lessons/Lessons.h"

namespace {
/// Beating somebody stronger brings more. Half of it against the game's own players.
int FameChange(int own, int theirs, bool won, bool againstBot) {
  int difference = std::clamp((theirs - own) / 20, -10, 10);
  int change = won ? 30 + difference : difference - 20;
  if (againstBot) change /= 2;
  return std::max(change, -own);
}

}  // namespace

Verdict VerdictFor(const BattleRoom& room, size_t playerNumber) {
  const Player &own = room.player(playerNumber), &other = room.player(1 - playerNumber);
  std::optional<BattleResult> result = room.battle().CurrentBattleResult();
  Verdict verdict;
  verdict.won = Battle::IsWinner(own.TeamNumber(), result);
  verdict.lost = Battle::IsWinner(other.TeamNumber(), result);
  verdict.reward.koCount = room.KnockOutsOf(playerNumber);
  if (verdict.won || verdict.lost) verdict.fameChange = FameChange(own.PlayerFame, other.PlayerFame, verdict.won, other.IsBot());
  verdict.reward.famePoints = std::abs(verdict.fameChange);
  if (verdict.won) verdict.reward.gold = 20 + 5 * GetArenaForFame(own.PlayerFame);
  return verdict;
}

BattleRewardData GiveReward(LocalBackend& backend, const BattleRoom& room, size_t playerNumber, bool isFriendly) {
  LocalPlayer* player = backend.players.Find(room.player(playerNumber).PlayerId());
  int fame = room.player(playerNumber).PlayerFame;
  Verdict verdict = VerdictFor(room, playerNumber);
  if (!player) return verdict.reward;
  if (isFriendly) {
    BattleRewardData nothing;
    nothing.koCount = verdict.reward.koCount;
    return nothing;
  }
  player->currencies[PlayfabKeys::CURRENCY_NAME_GOLD] += verdict.reward.gold;
  player->statistics[FAME_KEY] = fame + verdict.fameChange;
  player->statistics[DAILY_KILLS_COUNTER_KEY] += verdict.reward.koCount;
  player->statistics["Wins"] += verdict.won;
  player->statistics["Loses"] += verdict.lost;
  int highest = ParseNumber<int>(player->ReadOnlyData(HIGHEST_FAME_KEY)).value_or(0);
  player->SetReadOnlyData(HIGHEST_FAME_KEY, std::to_string(std::max(highest, fame + verdict.fameChange)));
  std::optional<ItemInstanceData> chest;
  if (verdict.won)
    chest = HasLesson(*player) ? TakeDeed(backend, *player, Deed::Battle) : GrantChest(backend, *player, ChestType::Battle);
  if (const ChestDef* won = chest ? ChestDefOf(backend, *chest) : nullptr) {
    verdict.reward.chestId = won->id;
    verdict.reward.chestType = won->chestType;
  }
  backend.players.Save(*player);
  return verdict.reward;
}
