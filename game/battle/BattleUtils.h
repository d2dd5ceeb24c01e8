#pragma once
class MonsterController;
class Player;

/// The player who uses this client, and that player's monster. Null outside a battle.
namespace BattleUtils {
Player* GetLocalPlayer();
MonsterController* GetLocalMonster();
}  // namespace BattleUtils
