#include "game/battle/classes.h"

#include "engine/net/NetClasses.h"
#include "game/battle/Battle.h"
#include "game/battle/Player.h"
#include "game/battle/RoomInterestManagement.h"
#include "game/battle/ai/AIConditionFactory.h"
#include "game/battle/buffs/BuffDebuffFactory.h"
#include "game/battle/monster/MonsterController.h"
#include "game/battle/movement/MovementDef.h"
#include "game/battle/projectiles/BeamMessage.h"
#include "game/battle/skills/SkillFactory.h"
#include "game/battle/styles/StyleFactory.h"

void RegisterBattleClasses() {
  RegisterNetObjects<Battle, Player, MonsterController>();
  RegisterNetMessages<BattleEntityMessage, CollisionMessage, ProjectileMessage, BeamMessage, SkillMessageBase, BuffMessageBase,
                      SyncMonsterStatsMessage>();
  RegisterClasses<RoomInterestManagement>();
  RegisterMovementDefs();
  Controllers() = {SkillClasses(), BuffClasses(), StyleClasses(), AIConditionClasses()};
}
