#include "game/base/DataKeys.h"
#include "localworld/functions/Functions.h"

/// What any player may know of another; null for an unknown one.
Json GetPlayerProfile(FunctionCall& call) {
  const LocalPlayer* player = call.backend.players.Find(call.argument["playerId"].AsText());
  if (!player) return {};
  auto statistic = [&](const char* name) {
    auto found = player->statistics.find(name);
    return found == player->statistics.end() ? 0 : found->second;
  };
  std::vector<ItemInstanceData> monsters;
  for (const ItemInstanceData& item : player->inventory)
    if (item.ItemClass == "Monster") monsters.push_back(item);
  return Json::Object({{"playerId", player->id},
                       {"userName", player->displayName},
                       {"fame", statistic(FAME_KEY)},
                       {"highestFame", statistic(HIGHEST_FAME_KEY)},
                       {"wins", statistic("Wins")},
                       {"loses", statistic("Loses")},
                       {"profileCreationDate", player->created.Text()},
                       {"monstersInventory", WriteJson(monsters)},
                       {"serializedSkin", player->ReadOnlyData("Skin")}});
}
