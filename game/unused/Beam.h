#pragma once
#include "game/battle/Battle.h"
#include "game/battle/projectiles/BeamMessage.h"

/// A ray from a monster toward its target that keeps track of what it touches.
class Beam : public Owner, public ICollideable {
 public:
  /// Makes a beam and connects it with its entity. Null if the message names something that doesn't exist. This is logged.
  static Owned<Beam> FromMessage(Battle& battle, const BeamMessage& message);

  int EntityId() const { return mStart.boundEntityId; }
  MonsterController* Caster() const { return mCaster.Get(); }
  MonsterController* Target() const { return mTarget.Get(); }
  Vec3 Direction() const { return mBeamDirection; }  // always horizontal
  float FlightSpeed() const { return mFlightSpeed; }
  const std::vector<int>& CollidingEntities() const { return mCollidingEntities; }
  const std::vector<Ref<MonsterController>>& CollidingMonsters() const { return mCollidingMonsters; }

  /// False for the effects of light: the beam passes through them.
  bool CanCollideWith(const BattleEntity& entity, const IScaledDef* effect) override;
  const IScaledDef* GetBattleEffectorData() const override { return mSkillDef.get(); }
  /// Lets go of all that it touches, when its battle drops it.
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

/// The beams of one battle.
class BattleBeams {
 public:
  Signal<Beam&> OnBeamSpawned, OnBeamDestroyed;  // for the screens of a client

  const std::vector<Owned<Beam>>& Beams() const { return m_beams; }
  void AddBeam(Owned<Beam> beam);
  void DestroyBeam(int entityId);
  void DestroyBeamsFromMonster(const MonsterController& monster);

 private:
  std::vector<Owned<Beam>> m_beams;
};
