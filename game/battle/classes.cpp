#include "game/battle/classes.h"

#include "engine/net/NetClasses.h"
#include "game/battle/Battle.h"
#include "game/battle/Player.h"
#include "game/battle/RoomInterestManagement.h"
#include "game/battle/monster/MonsterController.h"
#include "game/battle/movement/MovementDef.h"

void RegisterBattleClasses() {
  RegisterNetObjects<Battle, Player, MonsterController>();
  RegisterNetMessages<BattleEntityMessage, CollisionMessage, ProjectileMessage, BeamMessage, SkillMessageBase, BuffMessageBase,
                      SyncMonsterStatsMessage>();
  RegisterClasses<RoomInterestManagement>();
  RegisterMovementDefs();
}
