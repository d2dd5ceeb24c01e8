#include "game/base/DataKeys.h"
#include "game/data/MonsterGrowth.h"
#include "localworld/monsters/LocalMonsters.h"

/// Lets a monster evolve. Its level must be high enough, and it costs gold.
Json EvolveMonster(FunctionCall& call) {
  LocalMonster monster = MonsterIn(call);
  if (!monster) return Refused("the player has no such monster");
  const MonsterEvolutionDef* evolution = MonsterGrowth(*monster.data).evolution;
  if (!evolution) return Refused("it doesn't become anything at its level");
  if (!call.player.Charge(PlayfabKeys::CURRENCY_NAME_GOLD, evolution->gold)) return Refused("there isn't enough gold");
  monster.item->CustomData["MonsterRaceID"] = evolution->evoMonsterRaceID;
  return Granted("race " + evolution->evoMonsterRaceID);
}
