#include "game/base/DataKeys.h"
#include "game/data/GameDataManager.h"
#include "localworld/monsters/LocalMonsters.h"

/// Teaches a monster a skill. Its race must be able to buy it, its level must be high enough, and it costs gold.
Json LearnSkill(FunctionCall& call) {
  LocalMonster monster = MonsterIn(call);
  if (!monster) return Refused("the player has no such monster");
  int64_t skill = call.argument["skillId"].AsWhole().value_or(-1);
  auto taught = std::ranges::find_if(Tables().MonsterSkillDefs, [&](const MonsterSkillDef& def) {
    return def.MonsterRaceID == monster.data->monsterRaceID.text() && def.SkillId == skill && def.Price > 0;
  });
  if (taught == Tables().MonsterSkillDefs.end()) return Refused("its race can't buy such a skill");
  if (taught->MinLevel > monster.data->level) return Refused("its level is too low");
  if (monster.data->HasLearnedSkill(taught->SkillId)) return Refused("it has learned that");
  if (!call.player.Charge(PlayfabKeys::CURRENCY_NAME_GOLD, taught->Price)) return Refused("there isn't enough gold");
  monster.data->learnedSkills.push_back(taught->SkillId);
  monster.item->CustomData["LearnedSkills"] = WriteJson(monster.data->learnedSkills).Text();
  return Granted(taught->SkillName);
}
