#pragma once
#include "engine/base/Signal.h"
#include "game/battle/entities/BattleEntity.h"

class Battle;
class IBattleEffector;
class MonsterController;

/// Whether an effect comes from a skill or from a buff.
enum class EffectorType { SKILL, BUFF };
ENUM(EffectorType, SKILL, BUFF)

/// The state of a projectile at one moment.
struct ProjectileRecord {
  uint32_t caster = 0, target = 0;  // the network ids of both monsters
  int boundEntityId = 0;
  int effectorId = 0;  // the id of the skill's or buff's definition
  float power = 1;     // when two shots meet, the one with less power ends
  float speed = 0;     // for a shot units a second, for an explosion the growth of its radius a second
  Vec3 initialPosition{0};
  Vec3 direction{0};
  Vec3 up{0, 1, 0};
  EffectorType sourceType = EffectorType::SKILL;
  bool continueOnCollision = false;
  Vec3 entityPosition{0};
  int entityId = 0;  // the same as boundEntityId
  EntityShape shape;
  DESCRIBE(ProjectileRecord, Nothing,
           FIELDS(caster, target, boundEntityId, effectorId, power, speed, initialPosition, direction, up, sourceType,
                  continueOnCollision, entityPosition, entityId, shape))
};

enum class ProjectileEventType : uint8_t { Created, Destroyed };
ENUM(ProjectileEventType, Created, Destroyed)
template <> struct EnumWire<ProjectileEventType> { using Type = uint8_t; };

/// Says that a projectile has begun or ended. When it has ended, only boundEntityId and entityPosition matter.
struct ProjectileMessage {
  ProjectileEventType eventType = ProjectileEventType::Created;
  ProjectileRecord projectile;
  DESCRIBE(ProjectileMessage, Nothing, FIELDS(eventType, projectile))
};

/// A shot that flies straight ahead, an explosion that grows, or something that a skill or buff moves itself. Its battle owns it,
/// and moves it on the server and on clients alike. Only the server decides what it hits.
class Projectile : public Owner, public ICollideable {
 public:
  /// Client: makes a projectile of which the server has told. Null if the record names something that doesn't exist. This is
  /// logged.
  static Owned<Projectile> FromRecord(Battle& battle, const ProjectileRecord& record);
  /// Gives the values with which a shot of this skill or buff begins. It leaves the monster horizontally, at the height of its
  /// target's middle. If it falls or rises, it begins above or below the target.
  static ProjectileRecord Aim(const IScaledDef& effect, const MonsterController& from, const MonsterController& target);
  /// Server: fires a projectile, and tells clients. `source` fires it at `target`. The record says all the rest.
  static Projectile& Launch(Battle& battle, const IBattleEffector& source, MonsterController& target, ProjectileRecord record);

  BattleEntity& Entity() const { return *m_entity; }
  int EntityId() const { return m_record.boundEntityId; }
  Vec3 Position() const { return m_entity->position; }
  const ProjectileRecord& Record() const { return m_record; }
  /// Its record with the present place and direction, for clients that come late.
  ProjectileRecord Now() const;
  Vec3 InitialPosition{0};
  Vec3 Direction{0};
  Vec3 Up{0, 1, 0};
  Ref<MonsterController> CasterMonster;
  Ref<MonsterController> TargetMonster;
  const IScaledDef* GetBattleEffectorData() const override { return m_def.get(); }
  /// Its own kind of movement, or that of the skill or buff if it has none.
  MovementType GetMovementType() const;

  void OnUpdate(float seconds);
  /// Whether it has passed its target without touching anybody.
  bool HasMissed() const { return m_missed; }
  /// Client: the server says that it has ended at this place. The client's copy is a little behind, and may learn only now that
  /// it has missed.
  void LearnEnd(Vec3 place);
  bool CanCollideWith(const BattleEntity& entity, const IScaledDef* effect) override;

  // --- On the server ---

  Signal<Projectile&, MonsterController&> OnTargetMonsterHit;
  Signal<Projectile&> OnMissed;
  Signal<Projectile&> OnDestroyed;  // it has ended, for whatever reason
  int preCalculatedDamage = 0;      // the damage that the caster's levels and buffs gave it when it was fired
  void MarkAffected(int entityId) { m_affectedEntities.push_back(entityId); }
  bool HasAffected(int entityId) const { return std::ranges::count(m_affectedEntities, entityId) > 0; }
  bool HasAffectedAnybody() const { return !m_affectedEntities.empty(); }
  /// Lets it fly back to the enemy of this monster.
  void TurnBack(MonsterController& monster);
  /// Whether it has passed its target, reached a wall or flown too long.
  bool IsSpent() const;
  bool IsAlive() const { return m_isAlive; }
  /// Lets it end. The battle removes it at the end of the step.
  void End() { m_isAlive = false; }

 private:
  Projectile(Battle& battle, const ProjectileRecord& record, BattleEntity& entity);
  void Grow();
  void LookForMiss(Vec3 position);

  Ref<BattleEntity> m_entity;
  std::shared_ptr<const IScaledDef> m_def;
  ProjectileRecord m_record;
  std::vector<int> m_affectedEntities;
  float t = 0;  // seconds in flight
  bool m_missed = false;
  bool m_isAlive = true;
};
