#pragma once
#include "engine/base/Signal.h"

class Battle;
class MonsterController;
class Player;
class Projectile;

/// Tells a client's screens what happens in its battle. Only a client's copies raise these signals, never the server's. Nothing
/// is raised again for those who connect later: they read the present state.
struct BattleEventHub {
  Signal<> ClientOnBattleSpawned;
  Signal<Player&> ClientOnPlayerInitialized;
  Signal<> ClientOnAllMonstersReady;
  Signal<MonsterController&> ClientOnMonsterControllerInit;
  Signal<> ClientCameraShake;
  Signal<Projectile&> ClientOnProjectileSpawned;
  Signal<Projectile&> ClientOnProjectileDestroyed;  // before it ends
  // These are raised when a monster enters the state, before that does anything.
  Signal<MonsterController&> ClientOnMonsterControllerSpawnEnter;
  Signal<MonsterController&> ClientOnMonsterDeath;
  Signal<MonsterController&> ClientOnMonsterStartsSwitch;
  Signal<MonsterController&> ClientOnMonsterRetreat;
  Signal<> OutroAnimationFinished;

  /// Disconnects all listeners but those of OutroAnimationFinished. Called between two battles.
  void CleanUp();
};
BattleEventHub& BattleEvents();
