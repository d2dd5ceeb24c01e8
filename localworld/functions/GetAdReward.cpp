#include "game/base/DataKeys.h"
#include "localworld/chests/LocalAdChests.h"
#include "localworld/chests/LocalChests.h"
#include "localworld/functions/Functions.h"

/// Opens a chest for a watched advertisement. It has what the client has promised: the contents for the player's present arena.
Json GetAdReward(FunctionCall& call) {
  LocalAdChests(call.backend, call.player).Take();
  const ChestDef* chest = ChestFor(call.backend, ChestType::ad, call.player.statistics[FAME_KEY]);
  if (!chest) throw std::runtime_error("there are no chests for advertisements");
  return WriteJson(GiveContents(call.backend, call.player, *chest), {.leaveNullsOut = true});
}
