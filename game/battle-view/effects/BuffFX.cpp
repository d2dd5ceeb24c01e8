// The part of FXController that shows the effects of buffs.
#include "game/battle-view/BattleSounds.h"
#include "game/battle-view/effects/FXController.h"
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

void FXController::ListenToBuffs(MonsterController& monster) {
  monster.BuffAddedEvent.Connect(this, &FXController::OnBuffAdded);
  monster.BuffStepEvent.Connect(this, &FXController::OnBuffStep);
  monster.BuffRestartedEvent.Connect(this, &FXController::OnBuffRestarted);
  monster.BuffEndedEvent.Connect(this, &FXController::OnBuffEnded);
  for (auto& buff : monster.Buffs().All()) OnBuffAdded(*buff);  // for a client that comes late
}

const BuffFXData* FXController::KnownBuff(const BuffControllerBase& buff) const {
  for (auto& [effectorId, data] : mActiveBuffsFXData)
    if (effectorId == buff.EffectorId()) return data;
  return nullptr;
}

void FXController::StartBuffFX(const FXReferences& list, const IBattleEffector& buff, Ends ends) {
  if (list.empty()) return;
  MonsterController* enemy = Monster()->CurrentBattle()->GetFirstEnemy(*Monster());
  EffectCause cause{Monster(), enemy, buff.EffectorId(), mEffects->SignOf(buff.BattleEffectorData()->icon), {}};
  if (buff.CustomFxData()) cause.place = *buff.CustomFxData();
  for (const Template& effect : list) Start(effect, cause, ends, mActiveBuffsFX);
}

template <class F> void FXController::EachOfBuff(const BuffControllerBase& buff, F&& tell) {
  for (size_t i = 0; i < mActiveBuffsFX.size(); i++)
    if (mActiveBuffsFX[i]->IsRunning() && mActiveBuffsFX[i]->EffectorId() == buff.EffectorId()) tell(*mActiveBuffsFX[i]);
}

void FXController::OnBuffAdded(BuffControllerBase& buff) {
  if (const BuffFXData* known = KnownBuff(buff)) return StartBuffFX(known->activeRefreshRefs, buff, ByItself);
  const BuffFXData* data = mEffects->GetBuffFxByName(buff.Def()->fxName);
  if (!data) return;
  mActiveBuffsFXData.emplace_back(buff.EffectorId(), data);
  StartBuffFX(data->activeEnterRefs, buff, ByItself);
  PlaySound(data->activeEnterSfxRef);
  StartBuffFX(data->activeUpdateRefs, buff, WhenStopped);
}

void FXController::OnBuffStep(BuffControllerBase& buff) {
  const BuffFXData* data = KnownBuff(buff);
  if (!data) return;
  EachOfBuff(buff, [](BaseFX& fx) { fx.OnStep(); });
  StartBuffFX(data->activeStepRefs, buff, ByItself);
  PlaySound(data->activeStepSfxRef);
}

void FXController::OnBuffRestarted(BuffControllerBase& buff) {
  const BuffFXData* data = KnownBuff(buff);
  if (!data) return;
  EachOfBuff(buff, [](BaseFX& fx) { fx.OnRestart(); });
  StartBuffFX(data->activeRefreshRefs, buff, ByItself);
  PlaySound(data->activeRefreshSfxRef);
}

void FXController::OnBuffEnded(BuffControllerBase& buff) {
  const BuffFXData* data = KnownBuff(buff);
  if (!data) return;
  EachOfBuff(buff, [](BaseFX& fx) {
    if (!fx.ResponsibleOfSelfDestruction()) fx.OnStop();
  });
  StartBuffFX(data->activeExitRefs, buff, ByItself);
  PlaySound(data->endedSfxRef);
  std::erase_if(mActiveBuffsFXData, [&](auto& known) { return known.first == buff.EffectorId(); });
}

/// The effect may belong to any buff of the monster, not only to `buff`.
void FXController::Buff_PlayCustomFX(const std::string& customFXName, const IBattleEffector& buff, bool lasting) {
  for (size_t i = 0; i < mActiveBuffsFXData.size(); i++)
    for (const Template& effect : mActiveBuffsFXData[i].second->onCustomEventProduced)
      if (effect->nodes[0].name == customFXName) StartBuffFX({effect}, buff, lasting ? WhenStopped : ByItself);
}
