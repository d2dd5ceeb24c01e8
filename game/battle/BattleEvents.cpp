#include "game/battle/BattleEvents.h"

BattleEventHub& BattleEvents() {
  static BattleEventHub events;
  return events;
}

void BattleEventHub::CleanUp() {
  auto clean = [](auto&... events) { (events.DisconnectAll(), ...); };
  clean(ClientOnBattleSpawned, ClientOnPlayerInitialized, ClientOnAllMonstersReady, ClientOnMonsterControllerInit,
        ClientCameraShake, ClientOnProjectileSpawned, ClientOnProjectileDestroyed, ClientOnMonsterControllerSpawnEnter,
        ClientOnMonsterDeath, ClientOnMonsterStartsSwitch, ClientOnMonsterRetreat);
}
