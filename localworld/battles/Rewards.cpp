#include "localworld/battles/Rewards.h"

#include "game/base/DataKeys.h"
#include "game/data/GameDataLookups.h"
#include "game/records/player/PlayfabKeys.h"

namespace {
constexpr int chestSlots = 3;  // at home, for chests won in battle

/// Beating somebody stronger brings more. Half of it against the game's own players.
int FameChange(int own, int theirs, bool won, bool againstBot) {
  int difference = std::clamp((theirs - own) / 20, -10, 10);
  int change = won ? 30 + difference : difference - 20;
  if (againstBot) change /= 2;
  return std::max(change, -own);
}

int BattleChests(const LocalPlayer& player) {
  return int(std::ranges::count_if(player.inventory, [](const ItemInstanceData& item) {
    std::optional<int> id = item.ItemId.starts_with("Chest_") ? ParseNumber<int>(item.ItemId.substr(6)) : std::nullopt;
    const ChestDef* chest = id ? Tables().ChestDefs[*id] : nullptr;
    return chest && chest->chestType == NameOf(ChestType::Battle);
  }));
}
}  // namespace

Verdict VerdictFor(const BattleRoom& room, size_t playerNumber, int arena, bool hasRoomForChest) {
  const Player &own = room.player(playerNumber), &other = room.player(1 - playerNumber);
  std::optional<BattleResult> result = room.battle().CurrentBattleResult();
  Verdict verdict;
  verdict.won = Battle::IsWinner(own.TeamNumber(), result);
  verdict.lost = Battle::IsWinner(other.TeamNumber(), result);
  verdict.reward.koCount = room.KnockOutsOf(playerNumber);
  if (verdict.won || verdict.lost) verdict.fameChange = FameChange(own.PlayerFame, other.PlayerFame, verdict.won, other.IsBot());
  verdict.reward.famePoints = std::abs(verdict.fameChange);
  if (!verdict.won) return verdict;
  verdict.reward.gold = 20 + 5 * arena;
  if (hasRoomForChest && Tables().ChestDefs[10 + arena]) {
    verdict.reward.chestId = 10 + arena;
    verdict.reward.chestType = std::string(NameOf(ChestType::Battle));
  }
  return verdict;
}

BattleRewardData GiveReward(LocalBackend& backend, const BattleRoom& room, size_t playerNumber, bool isFriendly) {
  LocalPlayer* player = backend.players.Find(room.player(playerNumber).PlayerId());
  int fame = room.player(playerNumber).PlayerFame;
  Verdict verdict = VerdictFor(room, playerNumber, GetArenaForFame(fame), player && BattleChests(*player) < chestSlots);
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
  if (verdict.reward.ContainsChest()) backend.Grant(*player, "Chest_" + std::to_string(verdict.reward.chestId));
  backend.players.Save(*player);
  return verdict.reward;
}
