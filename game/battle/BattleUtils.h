#pragma once
class MonsterController;
class Player;

/// Who plays on this client; none outside a battle.
namespace BattleUtils {
Player* GetLocalPlayer();
MonsterController* GetLocalMonster();
}  // namespace BattleUtils
