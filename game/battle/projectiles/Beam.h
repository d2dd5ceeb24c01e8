#pragma once
#include "game/battle/entities/BattleEntity.h"
#include "game/records/tables/SkillDef.h"

class Battle;
class MonsterController;

/// How a beam lies in the arena.
struct BeamMessage {
  uint32_t caster = 0, target = 0;  // network ids of the monsters
  int skillId = 0;
  float power = 1;
  Vec3 targetPos{0};
  int boundEntityId = 0;
  Vec3 entityPosition{0};
  DESCRIBE(BeamMessage, Nothing, FIELDS(caster, target, skillId, power, targetPos, boundEntityId, entityPosition))
};

/// A ray from a monster toward its target that keeps track of what it touches. Its battle owns it.
class Beam : public Owner, public ICollideable {
 public:
  /// Bound to its entity. None, with a line in the log, when the message names what isn't there.
  static Owned<Beam> FromMessage(Battle& battle, const BeamMessage& message);

  int EntityId() const { return mStart.boundEntityId; }
  MonsterController* Caster() const { return mCaster.Get(); }
  MonsterController* Target() const { return mTarget.Get(); }
  Vec3 Direction() const { return mBeamDirection; }  // flat
  float FlightSpeed() const { return mFlightSpeed; }
  const std::vector<int>& CollidingEntities() const { return mCollidingEntities; }
  const std::vector<Ref<MonsterController>>& CollidingMonsters() const { return mCollidingMonsters; }

  /// Passes through effects of light.
  bool CanCollideWith(const BattleEntity& entity, const IScaledDef* effect) override;
  const IScaledDef* GetBattleEffectorData() const override { return mSkillDef.get(); }
  /// Lets go of all that it touches, when the battle drops it.
  void ExternalDestroy();

 private:
  void OnEntityCollisionEnter(BattleEntity* other, Vec3 point);
  void OnEntityCollisionExit(BattleEntity* other);

  BeamMessage mStart;
  Ref<BattleEntity> mEntity;
  Ref<MonsterController> mCaster, mTarget;
  std::shared_ptr<const SkillDef> mSkillDef;
  std::vector<int> mCollidingEntities;
  std::vector<Ref<MonsterController>> mCollidingMonsters;
  Vec3 mBeamDirection{0};
  float mFlightSpeed = 0;
};
