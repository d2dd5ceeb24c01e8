#include "game/base/DataKeys.h"
#include "game/base/GameConfig.h"
#include "localworld/chests/LocalChests.h"
#include "localworld/functions/Functions.h"

namespace {
constexpr size_t mostDailyChests = 2;
constexpr double hoursToSecond = 24;

/// Whether the player's next daily chest is due.
bool IsDue(const LocalPlayer& player, size_t owned) {
  DateTime origin = DateTime::Parse(player.ReadOnlyData(KO_CHEST_TIMER_ORIGIN)).value_or(DateTime::min);
  return owned < mostDailyChests &&
         origin + TimeSpan::Hours(owned ? hoursToSecond : GameConfig::KO_CHEST_PERIOD) <= Clock().Now();
}
}  // namespace

/// Gives the player the next daily chest if it is due. The answer names all daily chests, as an earlier answer may have been
/// lost.
Json RequestDailyChest(FunctionCall& call) {
  size_t owned = ChestsOf(call.backend, call.player, ChestType::Daily).size();
  if (IsDue(call.player, owned) && GrantChest(call.backend, call.player, ChestType::Daily)) {
    call.player.SetReadOnlyData(KO_CHEST_TIMER_ORIGIN, Clock().Now().Text());
    if (owned == 0) call.player.statistics[DAILY_KILLS_COUNTER_KEY] = 0;
  }
  RequestDailychestResult result;
  result.data = ChestsOf(call.backend, call.player, ChestType::Daily);
  result.success = !result.data.empty();
  result.message = result.success ? "" : "it is too early";
  result.newKoChestTimerOrigin = call.player.ReadOnlyData(KO_CHEST_TIMER_ORIGIN);
  result.killsCounter = call.player.statistics[DAILY_KILLS_COUNTER_KEY];
  return WriteJson(result, {.leaveNullsOut = true});
}
