#pragma once
#include "engine/base/Signal.h"
#include "game/battle/entities/BattleEntity.h"

class Battle;
class IBattleEffector;
class MonsterController;

/// Whose definition an effect has.
enum class EffectorType { SKILL, BUFF };
ENUM(EffectorType, SKILL, BUFF)

/// How a projectile is at one moment.
struct ProjectileRecord {
  uint32_t caster = 0, target = 0;  // network ids of the monsters
  int boundEntityId = 0;
  int effectorId = 0;  // the skill's or buff's definition
  float power = 1;     // the stronger of two ignores the weaker
  float speed = 0;     // straight: a second along the direction; explosion: growth a second
  Vec3 initialPosition{0};
  Vec3 direction{0};
  Vec3 up{0, 1, 0};
  EffectorType sourceType = EffectorType::SKILL;
  bool continueOnCollision = false;
  Vec3 entityPosition{0};
  int entityId = 0;  // again
  EntityShape shape;
  DESCRIBE(ProjectileRecord, Nothing,
           FIELDS(caster, target, boundEntityId, effectorId, power, speed, initialPosition, direction, up, sourceType,
                  continueOnCollision, entityPosition, entityId, shape))
};

enum class ProjectileEventType : uint8_t { Created, Destroyed };
ENUM(ProjectileEventType, Created, Destroyed)
template <> struct EnumWire<ProjectileEventType> { using Type = uint8_t; };

/// A projectile's begin or end. Of an end only the entity's id counts.
struct ProjectileMessage {
  ProjectileEventType eventType = ProjectileEventType::Created;
  ProjectileRecord projectile;
  DESCRIBE(ProjectileMessage, Nothing, FIELDS(eventType, projectile))
};

/// A shot that flies straight on, an explosion that grows, or whatever else moves it. Its battle owns it and steps it, on both
/// sides alike; what it touches is decided on the server.
class Projectile : public Owner, public ICollideable {
 public:
  /// On a client: as the server tells. None, with a line in the log, when it names what isn't there.
  static Owned<Projectile> FromRecord(Battle& battle, const ProjectileRecord& record);
  /// How a shot of that skill or buff leaves: from the monster's body, level, at the height of the target's middle. Falling or
  /// rising ones begin above or below the target.
  static ProjectileRecord Aim(const IScaledDef& effect, const MonsterController& from, const MonsterController& target);
  /// On the server: a new one, of which clients hear. It is fired by `source` at `target`; the record says the rest.
  static Projectile& Launch(Battle& battle, const IBattleEffector& source, MonsterController& target, ProjectileRecord record);

  BattleEntity& Entity() const { return *mEntity; }
  int EntityId() const { return m_record.boundEntityId; }
  Vec3 Position() const { return mEntity->position; }
  const ProjectileRecord& Record() const { return m_record; }
  /// With its present place and direction, for clients that come late.
  ProjectileRecord Now() const;
  Vec3 InitialPosition{0};
  Vec3 Direction{0};
  Vec3 Up{0, 1, 0};
  Ref<MonsterController> CasterMonster;
  Ref<MonsterController> TargetMonster;
  const IScaledDef* GetBattleEffectorData() const override { return m_def.get(); }
  /// What its definition says, unless that leaves it open.
  MovementType GetMovementType() const;

  void OnUpdate(float seconds);
  /// It has passed its target and touched nobody.
  bool HasMissed() const { return mMissed; }
  /// On a client, which is a little behind: it ends at that place, and may have missed there.
  void LearnEnd(Vec3 place);
  bool CanCollideWith(const BattleEntity& entity, const IScaledDef* effect) override;

  // --- On the server ---

  Signal<Projectile&, MonsterController&> OnTargetMonsterHit;
  Signal<Projectile&> OnMissed;
  Signal<Projectile&> OnDestroyed;  // whatever ended it
  int preCalculatedDamage = 0;      // the caster's side of it, fixed when it was fired
  void MarkAffected(int entityId) { m_affectedEntities.push_back(entityId); }
  bool HasAffected(int entityId) const { return std::ranges::count(m_affectedEntities, entityId) > 0; }
  bool HasAffectedAnybody() const { return !m_affectedEntities.empty(); }
  /// It flies back to whom that monster fights.
  void TurnBack(MonsterController& monster);
  /// It has passed its target, met a wall or flown long enough.
  bool IsSpent() const;
  bool IsAlive() const { return m_isAlive; }
  /// It goes with the end of the battle's step.
  void End() { m_isAlive = false; }

 private:
  Projectile(Battle& battle, const ProjectileRecord& record, BattleEntity& entity);
  void Grow();
  void LookForMiss(Vec3 position);

  Ref<BattleEntity> mEntity;
  std::shared_ptr<const IScaledDef> m_def;
  ProjectileRecord m_record;
  std::vector<int> m_affectedEntities;
  float t = 0;  // seconds in flight
  bool mMissed = false;
  bool m_isAlive = true;
};
