#include "game/data/MonsterGrowth.h"
#include "game/records/player/PlayfabKeys.h"
#include "localworld/monsters/LocalMonsters.h"

/// It becomes the next of its line, at the level for that and for the player's gold.
Json EvolveMonster(FunctionCall& call) {
  LocalMonster monster = MonsterIn(call);
  if (!monster) return Refused("the player has no such monster");
  const MonsterEvolutionDef* evolution = MonsterGrowth(*monster.data).evolution;
  if (!evolution) return Refused("it doesn't become anything at its level");
  if (!Charge(call.player, PlayfabKeys::CURRENCY_NAME_GOLD, evolution->gold)) return Refused("there isn't enough gold");
  monster.item->CustomData["MonsterRaceID"] = evolution->evoMonsterRaceID;
  return Granted("race " + evolution->evoMonsterRaceID);
}
