#pragma once
#include "game/battle-view/effects/EffectPool.h"
#include "game/battle/IBattleView.h"

class BattleEffects;
class BattleEntity;
class MonsterController;
class Projectile;
class ProjectileSkillFXData;

/// What is seen of one projectile: a flash where it leaves, the thing that flies, and its end.
class ProjectileView : public Owner, public IProjectileView {
 public:
  /// With nothing to see when its skill or buff has no effect of that kind; the log says so.
  ProjectileView(BattleEffects& effects, Projectile& projectile);
  ~ProjectileView() override;

  int BoundEntityId() const { return m_boundEntityId; }
  void OnUpdate(float seconds);
  /// Its projectile is about to go.
  void OnEntityDestroyed();
  void PlayImpactEffect(Vec3 position) override;
  void PlayCustomEvent(const std::string& eventName) override;
  /// Nothing of it is left.
  bool IsOver() const { return !mProjectile && mPassing.empty(); }

 private:
  struct Passing {
    Ref<PooledEffect> effect;
    float left;  // seconds
    bool follows = false;
    Vec3 way{0};  // a second
  };
  /// It touched somebody, as the server says: the target answers at once, and may turn it back.
  void OnEntityCollision(BattleEntity* other, Vec3 point);
  void ShowFor(float seconds, const Template& effect, Vec3 position, float size = 1, bool follows = false);
  void Follow();
  float TimeScale() const;

  BattleEffects& mEffects;
  Ref<Projectile> mProjectile;
  const ProjectileSkillFXData* mProjectileSkillFXData = nullptr;
  int m_boundEntityId = 0;
  Ref<MonsterController> mCaster, mStruck;
  Asset<Sprite> mSign;
  Ref<PooledEffect> mProjectileGO;
  std::vector<Passing> mPassing;  // they go by themselves
};
