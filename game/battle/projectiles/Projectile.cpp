#include "game/battle/projectiles/Projectile.h"

#include "engine/base/Log.h"
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

namespace {
constexpr float largestExplosion = 14.5f;  // an explosion with a larger radius touches nobody
constexpr float longestFlight = 5;         // seconds, if the definition names no limit

std::shared_ptr<const IScaledDef> DefinitionOf(const Battle& battle, const ProjectileRecord& record) {
  if (record.sourceType == EffectorType::BUFF) return battle.tables().BuffDefs.Share(record.effectorId);
  return battle.tables().SkillDefs.Share(record.effectorId);
}

Vec3 OnGround(Vec3 direction) { return Normalized(Vec3(direction.x, 0, direction.z)); }
}  // namespace

Projectile::Projectile(Battle& battle, const ProjectileRecord& record, BattleEntity& entity)
    : InitialPosition(record.initialPosition),
      Direction(record.direction),
      Up(record.up),
      CasterMonster(battle.FindMonster(record.caster)),
      TargetMonster(battle.FindMonster(record.target)),
      m_entity(&entity),
      m_def(DefinitionOf(battle, record)),
      m_record(record) {
  entity.collideable = this;
  if (!m_def->projectileMovementParams.collideWithGround) entity.boundaryCollisionFlags &= ~uint32_t(Ground);
}

Owned<Projectile> Projectile::FromRecord(Battle& battle, const ProjectileRecord& record) {
  bool hasCaster = battle.FindMonster(record.caster), hasTarget = battle.FindMonster(record.target);
  bool hasEffect = DefinitionOf(battle, record) != nullptr;
  if (!hasCaster) LogWarning("Caster with netId {} for ProjetileMessage not found", record.caster);
  if (!hasTarget) LogWarning("Target with netId {} for ProjetileMessage not found", record.target);
  if (!hasEffect) LogWarning("Dropped projectile {} of the unknown effect {}", record.boundEntityId, record.effectorId);
  if (!hasCaster || !hasTarget || !hasEffect) return {};
  BattleEntity& entity =
      battle.entities.Bind(record.boundEntityId, CollisionType::PROJECTILE, record.shape, record.entityPosition);
  return Owned<Projectile>(new Projectile(battle, record, entity));
}

ProjectileRecord Projectile::Aim(const IScaledDef& effect, const MonsterController& from, const MonsterController& target) {
  const ProjectileMovementParams& params = effect.projectileMovementParams;
  const BattleEntity &body = from.Body().Box(), &aim = target.GetTrackeableEntity();
  ProjectileRecord shot;
  shot.power = params.projectilePower;
  shot.speed = params.projectileSpeed;
  shot.continueOnCollision = params.continueOnCollision;
  shot.shape =
      params.projectileShape == ProjectileShape::Box
          ? EntityShape(BoxEntity{params.projectileEntityWidth, params.projectileEntityHeight, params.projectileEntityDepth})
          : EntityShape(SphereEntity{params.projectileEntityRadius});
  if (effect.movementType == MovementType::Disconnected_Projectile) {
    float height = params.startOnGround ? params.projectileEntityRadius : params.offsetY;
    shot.initialPosition = {aim.position.x, height, aim.position.z};
    shot.direction = {0, params.startOnGround ? 1 : -1, 0};
    shot.up = {0, 0, 1};
    return shot;
  }
  shot.direction = from.Forward();
  float halfHeight = body.GetHeight() / 2;
  float height =
      std::clamp(aim.position.y, body.position.y - halfHeight + params.projectileEntityRadius, body.position.y + halfHeight);
  shot.initialPosition = Vec3(body.position.x, height, body.position.z) + shot.direction * body.GetDepth() * 0.5f;
  return shot;
}

void Projectile::TurnBack(MonsterController& monster) {
  Direction = -Direction;
  InitialPosition = monster.Body().Box().position;
  m_affectedEntities = {monster.Body().Box().id, monster.Body().HomeEntity().id};
  TargetMonster = monster.CurrentBattle()->GetFirstEnemy(monster);
  m_missed = false;
  t = 0;
}

Projectile& Projectile::Launch(Battle& battle, const IBattleEffector& source, MonsterController& target,
                               ProjectileRecord record) {
  BattleEntity& entity = battle.entities.Create(CollisionType::PROJECTILE, record.shape, record.initialPosition);
  record.caster = source.OwnerNetId();
  record.target = target.netId();
  record.boundEntityId = record.entityId = entity.id;
  record.effectorId = source.BattleEffectorData()->ID();
  record.sourceType = AsSkill(source.BattleEffectorData()) ? EffectorType::SKILL : EffectorType::BUFF;
  record.entityPosition = record.initialPosition;
  Projectile& launched = battle.AddProjectile(Owned<Projectile>(new Projectile(battle, record, entity)));
  battle.Tell(ProjectileMessage{ProjectileEventType::Created, record});
  return launched;
}

ProjectileRecord Projectile::Now() const {
  ProjectileRecord now = m_record;
  now.initialPosition = InitialPosition;
  now.direction = Direction;
  now.up = Up;
  now.entityPosition = Position();
  now.shape = m_entity->shape();
  return now;
}

MovementType Projectile::GetMovementType() const {
  MovementType own = m_def->projectileMovementParams.type;
  return own != MovementType::Insta ? own : m_def->movementType;
}

void Projectile::OnUpdate(float seconds) {
  if (!m_isAlive || !m_entity) return;
  t += seconds;
  MovementType movement = GetMovementType();
  if (movement == MovementType::Custom) return;
  if (movement == MovementType::Explosion) Grow();
  if (movement == MovementType::Projectile) m_entity->position += Direction * seconds * m_record.speed;
  LookForMiss(Position());
}

void Projectile::LearnEnd(Vec3 place) { LookForMiss(place); }

void Projectile::Grow() {
  const ProjectileMovementParams& params = m_def->projectileMovementParams;
  if (t > params.flightTime) return;
  float radius = m_record.speed * t + params.projectileEntityRadius;
  m_entity->SetShape(SphereEntity{radius});
  if (radius > largestExplosion) m_entity->collisionsEnabled = false;
}

void Projectile::LookForMiss(Vec3 position) {
  if (m_missed || !m_affectedEntities.empty() || !TargetMonster) return;
  MovementType movement = GetMovementType();
  float edge = movement == MovementType::Explosion ? 0.5f : movement == MovementType::Projectile ? -0.5f : 0;
  if (edge == 0) return;
  Vec3 forward = OnGround(Direction);
  Vec3 behindTarget = TargetMonster->Body().HomeEntity().position + forward * TargetMonster->Body().Box().GetDepth() * 0.5f;
  Vec3 place = position + forward * m_entity->GetDepth() * edge;
  m_missed = glm::dot(forward, behindTarget - place) < 0;
}

bool Projectile::CanCollideWith(const BattleEntity&, const IScaledDef* effect) {
  return !effect || m_def->attribute != Attribute::Light;
}

bool Projectile::IsSpent() const {
  MovementType movement = GetMovementType();
  if (movement == MovementType::Custom) return false;
  float flightTime = m_def->projectileMovementParams.flightTime;
  if (m_missed || t > (flightTime > 0 ? flightTime : longestFlight)) return true;
  return movement == MovementType::Projectile && m_entity->CollidesWithBoundaries();
}
