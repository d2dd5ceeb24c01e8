#pragma once
#include <optional>

#include "game/battle-view/effects/EffectPool.h"
#include "game/battle/IBattleView.h"

class BattleEffects;
class FXController;
class MonsterController;
class MonsterView;

/// Why an effect is shown.
struct EffectCause {
  Ref<MonsterController> caster, target;  // whose skill or buff it is, and whom it is meant for
  int effectorId = 0;                     // the skill's or buff's
  Asset<Sprite> sign;                     // its picture
  std::optional<FX_CustomData> place;     // of its own
};

/// One effect that runs: on the root of its template, which the pool keeps. Derived classes say what it does.
class BaseFX : public Component {
 public:
  /// It begins; with `endsItself` it is over after its duration.
  void Begin(FXController& controller, EffectCause cause, bool endsItself);
  /// It is over, at once. A second call does nothing.
  void OnStop();
  /// The buff began anew, or was given once more.
  void OnRestart() { CustomRestart(); }
  /// The buff acted.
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
  // As they are now, also after a change of monsters; none while they are being made.
  MonsterView* CasterMonsterView() const { return ViewOf(Caster()); }
  MonsterView* TargetMonsterView() const { return ViewOf(Target()); }
  FXController& controller() const { return *mFxController; }
  BattleEffects& effects() const;
  /// How fast its time goes: the caster's, unless the template says otherwise.
  float TimeScale() const;

 private:
  static MonsterView* ViewOf(const MonsterController* monster);

  float duration = 0;  // seconds; 0: until it is stopped
  bool BoundToMonsterTimeScale = true;
  EffectCause mCause;
  Ref<FXController> mFxController;
  float mTimer = 0;
  bool mIsRunning = false;
  bool mResponsibleOfSelfDestruction = true;
  COMPONENT(BaseFX, Component, FIELDS(duration, BoundToMonsterTimeScale))
};
