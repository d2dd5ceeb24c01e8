// What happens to a monster as time passes. The server and clients run the same code, so that a client's predictions come true.
#include "engine/base/Log.h"
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

void MonsterController::OnUpdate(float seconds) {
  if (!IsServers() && HasData()) Step(seconds);
}

void MonsterController::Step(float engineSeconds) {
  float seconds = engineSeconds * mTimeScale;
  CountTime(seconds);
  mBuffs.Update(seconds);
  for (size_t i = 0, count = mSkills.size(); i < std::min(count, mSkills.size()); i++) mSkills[i]->Update(seconds);
  if (IsServers()) ReadyTurbos();
  UpdateState(seconds);
  if (IsOnField()) mBuffs.Tell(&BuffControllerBase::OnPostUpdate, seconds);
  if (mStyleController) mStyleController->Update(engineSeconds, seconds);
  if (IsServers())
    mBuffs.RemoveEnded();
  else
    FollowServer();
  std::erase_if(mOldSkills, [](auto& skill) { return !skill->HasShotsInFlight() && !skill->LiesInWait(); });
  mBuffs.ForgetRemoved();
}

bool MonsterController::IsOnField() const {
  StateTags state = CurrentStateTag();
  return state != StateTags::INIT && state != StateTags::SPAWN && state != StateTags::RETREAT && state != StateTags::DEAD;
}

void MonsterController::CountTime(float seconds) {
  StateTags state = CurrentStateTag();
  if (state != StateTags::INIT && state != StateTags::SPAWN && state != StateTags::RETREAT)
    Data().statistics.timeInCurrentBattle += seconds;
}

// --- State ---

void MonsterController::GoToState(StateTags state) {
  if (mNextState && mNextState->Tag() == StateTags::DEAD) return;
  mNextState = mStatePool[size_t(state)].get();
}

void MonsterController::UpdateState(float seconds) {
  if (mNextState && mNextState != mCurrentState)
    EnterPendingState();
  else if (mCurrentState)
    mCurrentState->Update(seconds);
}

void MonsterController::EnterPendingState() {
  if (IsServers()) mBuffs.RemoveEnded();  // clients calculate the length of the new state from the buffs that are left
  if (mCurrentState) mCurrentState->Exit();
  mPreviousState = mCurrentState;
  mCurrentState = std::exchange(mNextState, nullptr);
  StateTags state = mCurrentState->Tag();
  if (IsServers()) {
    ToAll(&MonsterController::RpcOnStateChanged, state, ToBytes(m_currentSkillIndex));
    mSecondsSinceStats = statsInterval;  // so that clients hear of the energy with each new state
  }
  mCurrentState->Enter();
  for (size_t i = mSkills.size(); i-- > 0;)
    if (i < mSkills.size()) mSkills[i]->OnMonsterStateChanged(state);
  OnStateChangedEvent(state, *this);
  mBuffs.Tell(&BuffControllerBase::OnMonsterStateChange, state);
  mIsUndoingCast = false;
}

void MonsterController::SetCastTimer(float seconds) {
  if (CurrentStateTag() != StateTags::CAST) return;
  mCurrentState->Timer = seconds;
  OnCastTimerForcedEvent();
}

// --- Energy ---

void MonsterController::UpdateMP(float seconds) {
  if (CurMP() < float(MaxMP())) AddMP(ModifiableEnergyRecoverRate.GetTotalValue() * seconds);
}

void MonsterController::AddMP(float amount) { Data().curMP = std::clamp(CurMP() + amount, 0.0f, float(MaxMP())); }

// --- A client's prediction ---

void MonsterController::ClientUseSkill(int skillIndex, float castTimer) {
  m_currentSkillIndex = skillIndex;
  if (CurrentStateTag() != StateTags::CAST) {  // a second tap ends the same cast
    mCastUnconfirmed = true;
    mCastBefore = m_lastSkillCasted;
  }
  CurrentSkill()->ClientUse(castTimer);
  GoToState(StateTags::CAST);
}

void MonsterController::FollowServer() {
  m_body.ShowPrediction();
  if (!mCastUnconfirmed || CurrentStateTag() != StateTags::CAST || TimeInCurrentState() < totalCastTime + 2) return;
  LogInfo("The server never answered to a skill of {}", LogName());
  UndoCast();
  Data().curMP = mServerMP;
  GoToState(StateTags::IDLE);
}

void MonsterController::UndoCast() {
  mCastUnconfirmed = false;
  mIsUndoingCast = true;
  m_lastSkillCasted = mCastBefore;
}

void MonsterController::OnMonsterStatsChanged(int newHpValue, float newMpValue) {
  Data().curHP = newHpValue;
  mServerMP = newMpValue;
  if (std::abs(newMpValue - CurMP()) > 0.02f && CurrentStateTag() != StateTags::CAST) Data().curMP = newMpValue;
}
