#pragma once
#include "game/battle/IBattleStage.h"
#include "game/battle/entities/BattleEntity.h"
#include "game/records/tables/BuffDef.h"
#include "game/records/tables/SkillDef.h"

class Battle;
class IBattleEffector;
class MonsterController;
class SkillControllerBase;

/// How a projectile began; what clients are told of it.
struct ProjectileStart {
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
  EntityShape shape;
};

enum class ProjectileEventType : uint8_t { Created, Destroyed };
ENUM(ProjectileEventType, Created, Destroyed)

/// The server tells of a projectile's begin or end. An end counts by the entity's id alone.
struct ProjectileMessage {
  ProjectileEventType eventType = ProjectileEventType::Created;
  ProjectileStart projectile;
  DESCRIBE(ProjectileMessage, Nothing, FIELDS(eventType))
};
void WriteValue(ByteWriter& writer, const ProjectileMessage& in);
void ReadValue(ByteReader& reader, ProjectileMessage& out);

/// A shot that flies straight on, an explosion that grows, or whatever else moves it. Its battle owns it and steps it, on both
/// sides alike; what it touches is decided on the server.
class Projectile : public Owner, public ICollideable {
 public:
  /// On a client: as the server tells. None, with a line in the log, when it names what isn't there.
  static Owned<Projectile> FromMessage(Battle& battle, const ProjectileStart& start);
  /// On the server: a new one, of which clients hear. Its entity, with that shape, is made for it.
  static Projectile& Launch(Battle& battle, ProjectileStart start, std::shared_ptr<const IScaledDef> def);

  BattleEntity& Entity() const { return *mEntity; }
  int EntityId() const { return m_start.boundEntityId; }
  Vec3 Position() const { return mEntity->Position(); }
  const ProjectileStart& start() const { return m_start; }
  float Power() const { return m_start.power; }
  float Speed = 0;
  Vec3 InitialPosition{0};
  Vec3 Direction{0};
  Vec3 Up{0, 1, 0};
  bool ContinueOnCollision = false;
  Ref<MonsterController> CasterMonster;
  Ref<MonsterController> TargetMonster;
  const IScaledDef* GetBattleEffectorData() const override { return m_def.get(); }
  /// What its definition says, unless that leaves it open.
  MovementType GetMovementType() const;

  void OnUpdate(float seconds);
  /// It has passed its target and touched nobody.
  bool HasMissed() const { return mMissed; }
  bool CanCollideWith(const BattleEntity& entity, const IScaledDef* battleEffectorData) override;

  // On the server.
  bool isAlive = true;
  Signal<Projectile&, MonsterController&> OnMonsterTouched;
  Signal<Projectile&> OnDestroyed;  // whatever ended it
  int preCalculatedDamage = 0;      // the caster's side of it, fixed when it was fired
  void MarkAffected(int entityId) { m_affectedEntities.push_back(entityId); }
  bool HasAffected(int entityId) const { return std::ranges::count(m_affectedEntities, entityId) > 0; }
  /// Ends it here and on all clients, with the battle's next step.
  void End();

 private:
  void InitializeMotion();
  void Grow(float seconds);
  void LookForMiss();

  Ref<Battle> m_battle;
  Ref<BattleEntity> mEntity;
  std::shared_ptr<const IScaledDef> m_def;
  ProjectileStart m_start;
  std::vector<int> m_affectedEntities;
  float t = 0;  // seconds in flight
  bool mMissed = false;
};
