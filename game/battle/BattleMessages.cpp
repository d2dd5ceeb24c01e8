#include "game/battle/BattleMessages.h"

#include "engine/base/Log.h"
#include "engine/net/NetClient.h"
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

namespace {
MonsterController* FindMonster(const NetClient& client, uint32_t netId) {
  auto* monster = dynamic_cast<MonsterController*>(client.Find(netId));
  return monster && monster->HasData() ? monster : nullptr;
}

/// Finds the client's battle. It is never in two at a time.
Battle* FindBattle(const NetClient& client) {
  for (NetObject* object : client.Objects())
    if (auto* battle = dynamic_cast<Battle*>(object)) return battle;
  return nullptr;
}

void ReceiveProjectile(Battle& battle, const ProjectileMessage& message) {
  if (message.eventType == ProjectileEventType::Destroyed) {
    int id = message.projectile.boundEntityId;
    if (Projectile* ended = battle.FindProjectile(id)) ended->LearnEnd(message.projectile.entityPosition);
    return battle.DestroyProjectile(id);
  }
  if (Owned<Projectile> projectile = Projectile::FromRecord(battle, message.projectile))
    battle.AddProjectile(std::move(projectile));
}
}  // namespace

void BattleMessages::Handle(NetClient& client, const Owner& listener) {
  client.Handle<BattleEntityMessage>(listener, [&client](const BattleEntityMessage& message) {
    Battle* battle = FindBattle(client);
    if (!battle) return;
    message.entityIsDestroyed ? battle->entities.OnEntityDestroyed(message) : battle->entities.OnEntityUpdated(message);
  });
  client.Handle<CollisionMessage>(listener, [&client](const CollisionMessage& message) {
    if (Battle* battle = FindBattle(client)) battle->entities.OnEntityCollided(message);
  });
  client.Handle<ProjectileMessage>(listener, [&client](const ProjectileMessage& message) {
    if (Battle* battle = FindBattle(client)) ReceiveProjectile(*battle, message);
  });
  client.Handle<SkillMessageBase>(listener, [&client](const SkillMessageBase& message) {
    MonsterController* monster = FindMonster(client, message.OwnerMonsterControllerNetId);
    SkillControllerBase* skill = monster ? monster->GetSkillByControllerId(message.SkillControllerId) : nullptr;
    ByteReader reader(message.Payload);
    if (skill) skill->ReceiveMessage(reader);
  });
  client.Handle<BuffMessageBase>(listener, [&client](const BuffMessageBase& message) {
    MonsterController* monster = FindMonster(client, message.OwnerMonsterControllerNetId);
    BuffControllerBase* buff = monster ? monster->Buffs().FindByEffector(message.buffId) : nullptr;
    ByteReader reader(message.Payload);
    if (buff) buff->ReceiveMessage(reader);
  });
  client.Handle<SyncMonsterStatsMessage>(listener, [&client](const SyncMonsterStatsMessage& message) {
    MonsterController* monster = FindMonster(client, message.monsterControllerNetId);
    if (!monster) return LogInfo("Monster with id {} not found", message.monsterControllerNetId);
    monster->OnMonsterStatsChanged(message.newHpValue, message.newMpValue);
  });
}

void BattleMessages::Unhandle(NetClient& client) {
  client.Unhandle<BattleEntityMessage>();
  client.Unhandle<CollisionMessage>();
  client.Unhandle<ProjectileMessage>();
  client.Unhandle<SkillMessageBase>();
  client.Unhandle<BuffMessageBase>();
  client.Unhandle<SyncMonsterStatsMessage>();
}
