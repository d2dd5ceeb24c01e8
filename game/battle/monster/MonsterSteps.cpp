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
  m_buffs.Update(seconds);
  for (size_t i = 0, count = m_skills.size(); i < std::min(count, m_skills.size()); i++) m_skills[i]->Update(seconds);
  if (IsServers()) ReadyTurbos();
  UpdateState(seconds);
  if (IsOnField()) m_buffs.Tell(&BuffControllerBase::OnPostUpdate, seconds);
  if (m_styleController) m_styleController->Update(engineSeconds, seconds);
  if (IsServers())
    m_buffs.RemoveEnded();
  else
    FollowServer();
  std::erase_if(m_oldSkills, [](auto& skill) { return !skill->HasShotsInFlight() && !skill->LiesInWait(); });
  m_buffs.ForgetRemoved();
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
  if (m_nextState && m_nextState->Tag() == StateTags::DEAD) return;
  m_nextState = m_statePool[size_t(state)].get();
}

void MonsterController::UpdateState(float seconds) {
  if (m_nextState && m_nextState != m_currentState)
    EnterPendingState();
  else if (m_currentState)
    m_currentState->Update(seconds);
}

void MonsterController::EnterPendingState() {
  if (IsServers()) m_buffs.RemoveEnded();  // clients calculate the length of the new state from the buffs that are left
  if (m_currentState) m_currentState->Exit();
  m_previousState = m_currentState;
  m_currentState = std::exchange(m_nextState, nullptr);
  StateTags state = m_currentState->Tag();
  if (IsServers()) {
    ToAll(&MonsterController::RpcOnStateChanged, state, ToBytes(m_currentSkillIndex));
    m_secondsSinceStats = statsInterval;  // so that clients hear of the energy with each new state
  }
  m_currentState->Enter();
  for (size_t i = m_skills.size(); i-- > 0;)
    if (i < m_skills.size()) m_skills[i]->OnMonsterStateChanged(state);
  OnStateChangedEvent(state, *this);
  m_buffs.Tell(&BuffControllerBase::OnMonsterStateChange, state);
  m_isUndoingCast = false;
}

void MonsterController::SetCastTimer(float seconds) {
  if (CurrentStateTag() != StateTags::CAST) return;
  m_currentState->Timer = seconds;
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
    m_castUnconfirmed = true;
    m_castBefore = m_lastSkillCasted;
  }
  CurrentSkill()->ClientUse(castTimer);
  GoToState(StateTags::CAST);
}

void MonsterController::FollowServer() {
  m_body.ShowPrediction();
  if (!m_castUnconfirmed || CurrentStateTag() != StateTags::CAST || TimeInCurrentState() < totalCastTime + 2) return;
  LogInfo("The server never answered to a skill of {}", LogName());
  UndoCast();
  Data().curMP = m_serverMP;
  GoToState(StateTags::IDLE);
}

void MonsterController::UndoCast() {
  m_castUnconfirmed = false;
  m_isUndoingCast = true;
  m_lastSkillCasted = m_castBefore;
}

void MonsterController::OnMonsterStatsChanged(int newHpValue, float newMpValue) {
  Data().curHP = newHpValue;
  m_serverMP = newMpValue;
  if (std::abs(newMpValue - CurMP()) > 0.02f && CurrentStateTag() != StateTags::CAST) Data().curMP = newMpValue;
}
