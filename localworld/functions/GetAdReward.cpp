#include "localworld/chests/LocalAdChests.h"
#include "localworld/chests/LocalChests.h"
#include "localworld/functions/Functions.h"

/// Opens the oldest chest for a watched advertisement.
Json GetAdReward(FunctionCall& call) {
  AdChestEntryData entry = LocalAdChests(call.backend, call.player).Take();
  const ChestDef* chest = ChestFor(call.backend, ChestType::ad, int(entry.Fame));
  if (!chest) throw std::runtime_error("there are no chests for advertisements");
  return WriteJson(GiveContents(call.backend, call.player, *chest), {.leaveNullsOut = true});
}
