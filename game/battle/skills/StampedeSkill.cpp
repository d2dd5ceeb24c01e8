#include "game/battle/skills/StampedeSkill.h"

#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

namespace {
constexpr float ramLength = 55, waitingDistance = 10;  // units from home: how far it runs, and how far behind home it waits
}

void StampedeSkill::Initialize(MonsterController& monster, int skillIndex, std::shared_ptr<const SkillDef> skillDef, bool isAux) {
  BuffedRun::Initialize(monster, skillIndex, std::move(skillDef), isAux);
  m_numWaves = ToInt(mSkillDef->GetCustomDataFloat("numWaves"));
  m_rammingTime = mSkillDef->GetCustomDataFloat("rammingTime");
  m_waitingShotTime = mSkillDef->GetCustomDataFloat("waitingShotTime");
  m_returningTime = mSkillDef->GetCustomDataFloat("returningTime");
}

void StampedeSkill::OnDestroy() {
  MoveOnExit();
  BuffedRun::OnDestroy();
}

void StampedeSkill::Deserialize(ByteReader& reader) {
  auto state = reader.Read<uint8_t>();
  if (state > uint8_t(StampedeStates::RETURNING)) throw WireFailure(std::to_string(state) + " is no state of a stampede");
  m_state = m_next = StampedeStates(state);
  m_stateTime = reader.Read<float>();
}

bool StampedeSkill::OverridesMonsterMovement() const { return mMonster->CurrentStateTag() == StateTags::MOVE; }

bool StampedeSkill::MovementIsTrackeable() const {
  return std::abs(mMonster->Body().Box().position.z) <= std::abs(mMonster->Body().Home().z);
}

float StampedeSkill::MoveTimeLimit() const {
  return m_rammingTime + float(m_numWaves + 1) * (m_waitingShotTime + 0.5f) + m_returningTime + 1;
}

// --- The way ---

void StampedeSkill::MoveOnEnter() {
  BuffedRun::MoveOnEnter();
  m_shotsDone = 0;
  if (m_state != StampedeStates::RAMING) GoToState(StampedeStates::RAMING);
}

void StampedeSkill::MoveOnExit() {
  m_state = m_next = StampedeStates::IDLE;
  SetCollisions(true);
}

void StampedeSkill::MoveOnUpdate(float seconds) {
  if (m_next != m_state) EnterState();
  m_stateTime += seconds;
  switch (m_state) {
    case StampedeStates::RAMING: return Ram();
    case StampedeStates::SHOOTING: return GoToState(StampedeStates::WAITING_SHOT);
    case StampedeStates::WAITING_SHOT: return WaitForWave();
    case StampedeStates::RETURNING: return WalkHome();
    case StampedeStates::IDLE: return;
  }
}

void StampedeSkill::EnterState() {
  m_state = m_next;
  m_stateTime = 0;
  m_hasHit = false;
  if (m_state == StampedeStates::RETURNING) SetCollisions(true);
  if (m_state != StampedeStates::SHOOTING) return;
  m_shotsDone++;
  mMonster->Body().SetPosition(WaitingPlace());
}

void StampedeSkill::Ram() {
  float share = m_rammingTime > 0 ? Clamp01(m_stateTime / m_rammingTime) : 1;
  mMonster->Body().SetPosition(mMonster->Body().Home() + share * ramLength * mMonster->Forward());
  MonsterController* enemy = battle().GetFirstEnemy(*mMonster);
  if (enemy &&
      glm::dot(mMonster->Forward(), enemy->Body().Home() - mMonster->Body().Position()) <= enemy->Body().Box().GetDepth())
    Hit(true);
  if (share < 1) return;
  SetCollisions(false);
  GoToState(StampedeStates::SHOOTING);
}

void StampedeSkill::WaitForWave() {
  if (m_stateTime >= m_waitingShotTime / 2) Hit(false);
  if (m_stateTime < m_waitingShotTime) return;
  GoToState(m_shotsDone < m_numWaves ? StampedeStates::SHOOTING : StampedeStates::RETURNING);
}

void StampedeSkill::WalkHome() {
  float share = m_returningTime > 0 ? Clamp01(m_stateTime / m_returningTime) : 1;
  mMonster->Body().SetPosition(Lerp(WaitingPlace(), mMonster->Body().Home(), share));
  if (share < 1) return;
  GoToState(StampedeStates::IDLE);
  GoTo_INACTIVE();
  if (Decides()) mMonster->GoToState(StateTags::IDLE);
}

void StampedeSkill::Hit(bool tellsExecuted) {
  MonsterController* enemy = battle().GetFirstEnemy(*mMonster);
  if (!Decides() || std::exchange(m_hasHit, true) || !enemy) return;
  bool success = StrikeTarget(*enemy);
  if (success) SendMessage(StampedeSkillMessage{enemy->Body().Position()});
  if (tellsExecuted) mMonster->TellSkillExecuted(*this, success, {enemy});
}

Vec3 StampedeSkill::WaitingPlace() const { return mMonster->Body().Home() - waitingDistance * mMonster->Forward(); }

void StampedeSkill::SetCollisions(bool enabled) {
  if (m_disablesCollisions == !enabled) return;
  m_disablesCollisions = !enabled;
  enabled ? mMonster->Body().PopDisableCollision() : mMonster->Body().PushDisableCollision();
}
