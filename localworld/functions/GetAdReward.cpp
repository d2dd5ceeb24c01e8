#include "localworld/chests/LocalAdChests.h"
#include "localworld/chests/LocalChests.h"
#include "localworld/functions/Functions.h"

/// What is inside the oldest chest for a watched advertisement. Asked again for the same claim, it gives the same.
Json GetAdReward(FunctionCall& call) {
  std::string claim = "Ad " + call.argument["Claim"].AsText();
  if (const Json* given = call.player.AnswerTo(claim)) return *given;
  AdChestEntryData entry = LocalAdChests(call.backend, call.player).Take();
  const ChestDef* chest = ChestFor(call.backend, ChestType::ad, int(entry.Fame));
  if (!chest) throw std::runtime_error("there are no chests for advertisements");
  Json answer = WriteJson(GiveContents(call.backend, call.player, *chest), {.leaveNullsOut = true});
  if (call.argument.Has("Claim")) call.player.Remember(claim, answer);
  return answer;
}
