#pragma once
#include <optional>

#include "game/battle-view/effects/EffectPool.h"
#include "game/battle/IBattleView.h"

class BattleEffects;
class FXController;
class MonsterController;
class MonsterView;

/// Where an effect comes from.
struct EffectCause {
  Ref<MonsterController> caster, target;  // the monster whose skill or buff it is, and its enemy
  int effectorId = 0;                     // the id of the skill's controller, or of the buff
  Asset<Sprite> sign;                     // the picture of the skill or buff
  std::optional<FX_CustomData> place;     // where it appears, if that isn't at a monster
};

/// One effect that is running. The component is on the root of the effect's template, which the pool keeps. Derived classes show
/// something.
class BaseFX : public Component {
 public:
  std::string customSfxRef;  // the name of a sound with which it begins; may be empty
  /// Begins the effect. If `endsItself` is set, it ends after its duration.
  void Begin(FXController& controller, EffectCause cause, bool endsItself);
  /// Ends the effect at once. May be called twice.
  void OnStop();
  /// Called when its buff begins again.
  void OnRestart() { CustomRestart(); }
  /// Called when its buff makes a step.
  void OnStep() { CustomStep(); }
  void OnMonsterStateChanged(StateTags state) { CustomMonsterStateChanged(state); }

  bool IsRunning() const { return mIsRunning; }
  bool ResponsibleOfSelfDestruction() const { return mResponsibleOfSelfDestruction; }
  int EffectorId() const { return mCause.effectorId; }

 protected:
  void OnUpdate(float seconds) final;
  void OnLateUpdate(float seconds) final;

  virtual void CustomStart() {}
  virtual void CustomStop() {}
  virtual void CustomRestart() {}
  virtual void CustomStep() {}
  virtual void CustomMonsterStateChanged(StateTags) {}
  virtual void CustomUpdate(float /*seconds*/) {}
  virtual void CustomLateUpdate(float /*seconds*/) {}

  const EffectCause& cause() const { return mCause; }
  MonsterController* Caster() const { return mCause.caster.Get(); }
  MonsterController* Target() const { return mCause.target.Get(); }
  // The figures of the monsters that are there now, even if others have come since the effect began. Null until they are made.
  MonsterView* CasterMonsterView() const { return ViewOf(Caster()); }
  MonsterView* TargetMonsterView() const { return ViewOf(Target()); }
  FXController& controller() const { return *mFxController; }
  BattleEffects& effects() const;
  /// The factor by which its time passes. It is the caster's, unless the template says otherwise.
  float TimeScale() const;

 private:
  static MonsterView* ViewOf(const MonsterController* monster);

  float duration = 0;  // seconds; with 0 it goes on until it is stopped
  bool BoundToMonsterTimeScale = true;
  EffectCause mCause;
  Ref<FXController> mFxController;
  float mTimer = 0;
  bool mIsRunning = false;
  bool mResponsibleOfSelfDestruction = true;
  COMPONENT(BaseFX, Component, FIELDS(customSfxRef, duration, BoundToMonsterTimeScale))
};
