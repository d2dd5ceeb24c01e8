#include <algorithm>
#include <array>

#include "engine/base/Json.h"
#include "localworld/functions/Functions.h"
#include "localworld/lessons/Lessons.h"

/// Gives the player the first monster. If the answer was lost, the client can ask again, and gets the same one.
Json RequestStarter(FunctionCall& call) {
  static constexpr std::array starters = {"Monster_1", "Monster_4", "Monster_7"};
  int64_t index = call.argument["StarterMonsterIndex"].AsWhole().value_or(-1);
  if (index < 0 || index >= int64_t(starters.size())) return Refused("there is no such starter");
  auto& inventory = call.player.inventory;
  auto starter = std::ranges::find(inventory, starters[size_t(index)], &ItemInstanceData::ItemId);
  if (starter == inventory.end()) {
    if (!AsksFor(call.player, Deed::Starter)) return Refused("the starter is chosen already");
    call.backend.Grant(call.player, starters[size_t(index)]);
    starter = std::prev(inventory.end());
    ApplyDeed(call.backend, call.player, Deed::Starter);
  }
  Json answer = Granted();
  answer.Set("monsterData", WriteJson(*starter, {.leaveNullsOut = true}));
  return answer;
}
