#include "game/base/DataKeys.h"
#include "game/data/MonsterGrowth.h"
#include "localworld/lessons/Lessons.h"
#include "localworld/monsters/LocalMonsters.h"

/// Raises a monster's level. It must have eaten enough candy, and it costs gold.
Json LevelUpMonster(FunctionCall& call) {
  LocalMonster monster = MonsterIn(call);
  if (!monster) return Refused("the player has no such monster");
  MonsterGrowth growth(*monster.data);
  if (growth.IsLast()) return Refused("it is at its last level");
  if (!growth.HasCandy()) return Refused("it needs more candy");
  if (!call.player.Charge(PlayfabKeys::CURRENCY_NAME_GOLD, growth.gold)) return Refused("there isn't enough gold");
  monster.item->CustomData["Level"] = std::to_string(monster.data->level + 1);
  ApplyDeed(call.backend, call.player, Deed::LevelUp);
  return Granted("level " + std::to_string(monster.data->level + 1));
}
