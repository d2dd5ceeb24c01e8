#include "game/battle-view/effects/BaseFX.h"

#include "game/battle-view/BattleView.h"
#include "game/battle-view/effects/BattleEffects.h"
#include "game/battle-view/effects/FXController.h"
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

void BaseFX::Begin(FXController& controller, EffectCause cause, bool endsItself) {
  mFxController = &controller;
  mCause = std::move(cause);
  mResponsibleOfSelfDestruction = endsItself;
  mTimer = duration;
  mIsRunning = true;
  CustomStart();
}

void BaseFX::OnStop() {
  if (!std::exchange(mIsRunning, false)) return;
  CustomStop();
  mCause = {};
}

void BaseFX::OnUpdate(float seconds) {
  if (!mIsRunning) return;
  if (!Caster()) return OnStop();
  seconds *= TimeScale();
  mTimer -= seconds;
  if (duration > 0 && mTimer <= 0 && mResponsibleOfSelfDestruction) return OnStop();
  CustomUpdate(seconds);
}

void BaseFX::OnLateUpdate(float seconds) {
  if (mIsRunning && Caster()) CustomLateUpdate(seconds * TimeScale());
}

float BaseFX::TimeScale() const { return BoundToMonsterTimeScale && Caster() ? Caster()->TimeScale() : 1; }

BattleEffects& BaseFX::effects() const { return mFxController->effects(); }

MonsterView* BaseFX::ViewOf(const MonsterController* monster) {
  Battle* battle = monster ? monster->CurrentBattle() : nullptr;
  auto* battleView = battle ? dynamic_cast<BattleView*>(battle->view.Get()) : nullptr;
  BattleMonsterView* view = battleView ? battleView->ViewOf(*monster) : nullptr;
  return view ? &view->figure() : nullptr;
}
