#pragma once
#include "engine/base/Signal.h"

class Battle;
class MonsterController;
class Player;
class Projectile;

/// Tells a client's screens what happens in its battle. Only the client's copies raise these, never a server's. Nothing is told
/// twice: who comes late reads the state.
struct BattleEventHub {
  Signal<> ClientOnBattleSpawned;
  Signal<Player&> ClientOnPlayerInitialized;
  Signal<> ClientOnAllMonstersReady;
  Signal<MonsterController&> ClientOnMonsterControllerInit;
  Signal<> ClientCameraShake;
  Signal<Projectile&> ClientOnProjectileSpawned;
  Signal<Projectile&> ClientOnProjectileDestroyed;  // while it can still be asked
  // Before the state's own work.
  Signal<MonsterController&> ClientOnMonsterControllerSpawnEnter;
  Signal<MonsterController&> ClientOnMonsterDeath;
  Signal<MonsterController&> ClientOnMonsterStartsSwitch;
  Signal<MonsterController&> ClientOnMonsterRetreat;
  Signal<> OutroAnimationFinished;

  /// All but OutroAnimationFinished lose their listeners, between two battles.
  void CleanUp();
};
BattleEventHub& BattleEvents();
