#pragma once
#include "game/battle-view/effects/EffectPool.h"
#include "game/battle/IBattleView.h"

class BattleEffects;
class BattleEntity;
class MonsterController;
class Projectile;
class ProjectileSkillFXData;

/// Shows one projectile: a flash where it begins, the flying thing itself, and its end.
class ProjectileView : public Owner, public IProjectileView {
 public:
  /// If its skill or buff has no effect for projectiles, nothing is shown, and this is logged.
  ProjectileView(BattleEffects& effects, Projectile& projectile);
  ~ProjectileView() override;

  int BoundEntityId() const { return m_boundEntityId; }
  void OnUpdate(float seconds);
  /// Called when its projectile is about to end.
  void OnEntityDestroyed();
  void PlayImpactEffect(Vec3 position) override;
  void PlayCustomEvent(const std::string& eventName) override;
  /// Whether nothing of it is left.
  bool IsOver() const { return !m_projectile && m_passing.empty(); }

 private:
  struct Passing {
    Ref<PooledEffect> effect;
    float left;  // seconds until it ends
    bool follows = false;
    Vec3 way{0};  // units that it moves a second
  };
  /// The server says that it has touched somebody. The target's buffs decide at once what comes of it: they may turn the shot
  /// back.
  void OnEntityCollision(BattleEntity* other, Vec3 point);
  /// An explosion begins at its target and touches nobody, so only this tells whether it has hurt.
  void OnExploded(MonsterController*, int skillId, bool isAffected);
  void ShowFor(float seconds, const Template& effect, Vec3 position, float size = 1, bool follows = false);
  void Follow();
  float TimeScale() const;

  BattleEffects& m_effects;
  Ref<Projectile> m_projectile;
  const ProjectileSkillFXData* m_projectileSkillFXData = nullptr;
  int m_boundEntityId = 0;
  Ref<MonsterController> m_caster, m_struck;
  Asset<Sprite> m_sign;
  Ref<PooledEffect> m_projectileGO;
  std::vector<Passing> m_passing;  // effects that end by themselves
};
