#include "game/battle/BattleUtils.h"

#include "engine/objects/World.h"
#include "game/battle/Player.h"

Player* BattleUtils::GetLocalPlayer() {
  for (Player* player : TheWorld().All<Player>())
    if (player->IsLocalPlayers()) return player;
  return nullptr;
}

MonsterController* BattleUtils::GetLocalMonster() {
  Player* player = GetLocalPlayer();
  return player ? player->Monster() : nullptr;
}
