// Finds out which shots hit something, and what comes of it. Only the server does this.
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

namespace {
/// Whether the two touch each other. Either of them may refuse, because of the other one's effect.
bool Touch(const BattleEntity& a, const IScaledDef* effectOfA, const BattleEntity& b, const IScaledDef* effectOfB) {
  return a.collisionsEnabled && b.collisionsEnabled && a.CollidesWith(b) && a.CanCollideWith(b, effectOfB) &&
         b.CanCollideWith(a, effectOfA);
}

void TouchTarget(Battle& battle, Projectile& shot) {
  MonsterController* target = shot.TargetMonster.Get();
  if (!target || !target->IsOnField() || shot.GetMovementType() == MovementType::Custom) return;
  BattleEntity& box = target->Body().Box();
  if (shot.HasAffected(box.id) || !Touch(shot.Entity(), shot.GetBattleEffectorData(), box, nullptr)) return;
  battle.Tell(CollisionMessage{shot.EntityId(), box.id, shot.Position(), false});
  if (!target->AcceptsProjectileCollision(shot)) return;
  shot.MarkAffected(box.id);
  if (!shot.Record().continueOnCollision) shot.End();
  shot.OnTargetMonsterHit(shot, *target);
}

/// Two shots meet: the weaker one ends, or both if they are equal.
void TouchOther(Projectile& a, Projectile& b) {
  auto takesPart = [](const Projectile& shot) {
    return shot.IsAlive() && shot.GetMovementType() == MovementType::Projectile &&
           shot.GetBattleEffectorData()->projectileMovementParams.collidesWithOtherProjectiles;
  };
  if (!takesPart(a) || !takesPart(b) || a.TargetMonster == b.TargetMonster) return;
  if (!Touch(a.Entity(), a.GetBattleEffectorData(), b.Entity(), b.GetBattleEffectorData())) return;
  if (a.Record().power <= b.Record().power) a.End();
  if (b.Record().power <= a.Record().power) b.End();
}
}  // namespace

void Battle::FindContacts() {
  for (size_t i = m_Projectiles.size(); i-- > 0;) {
    Projectile& shot = *m_Projectiles[i];
    if (!shot.IsAlive()) continue;
    TouchTarget(*this, shot);
    for (size_t other = 0; other < i; other++) TouchOther(shot, *m_Projectiles[other]);
    if (shot.IsSpent()) shot.End();
  }
  DropEndedShots();
}

void Battle::DropEndedShots() {
  for (size_t i = m_Projectiles.size(); i-- > 0;) {
    if (i >= m_Projectiles.size() || m_Projectiles[i]->IsAlive()) continue;
    Projectile& shot = *m_Projectiles[i];
    int entityId = shot.EntityId();
    if (!shot.HasAffectedAnybody()) shot.OnMissed(shot);
    shot.OnDestroyed(shot);
    Tell(ProjectileMessage{ProjectileEventType::Destroyed, shot.Now()});
    const BattleEntity& entity = shot.Entity();
    Tell(BattleEntityMessage{true, entityId, netId(), entity.position, entity.collisionType, false, entity.shape()});
    DestroyProjectile(entityId);
    entities.Destroy(entityId);
  }
}
