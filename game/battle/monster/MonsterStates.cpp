#include "game/battle/monster/MonsterStates.h"

#include "engine/base/Log.h"
#include "game/battle/Battle.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"
#include "game/battle/movement/BattleEntityMovement.h"

namespace MonsterStates {
constexpr float strikeAfter = 0.3f;  // seconds, if the skill's definition says nothing

/// Raises an event for the screens. Only a client's copy does so.
void TellScreens(MonsterController& monster, Signal<MonsterController&>& event) {
  if (!monster.IsServers()) event(monster);
}

/// The monster comes onto the field, and waits there for the fight to begin.
class Spawn : public MonsterState {
 public:
  using MonsterState::MonsterState;
  StateTags Tag() const override { return StateTags::SPAWN; }

 protected:
  void OnEnter() override {
    TellScreens(mMonster, BattleEvents().ClientOnMonsterControllerSpawnEnter);
    mMonster.BeginStyle();
    mMonster.Body().SetPosition(mMonster.Body().Home());
    mMonster.Data().statistics.timeInCurrentBattle = 0;
  }
  void Decide() override {
    bool afterKnockOut = mMonster.OwnerPlayer()->PreviousMonsterLastState() != StateTags::RETREAT;
    bool isThere = TimeInState >= MonsterController::totalSpawnTime(afterKnockOut);
    if (isThere && mMonster.CurrentBattle()->IsFighting()) mMonster.GoToState(StateTags::IDLE);
  }
};

class Idle : public MonsterState {
 public:
  using MonsterState::MonsterState;
  StateTags Tag() const override { return StateTags::IDLE; }

 protected:
  void OnEnter() override {
    for (auto& skill : mMonster.Skills())
      if (skill->CurrentState() == SkillStates::CASTING) skill->ClientSetState(SkillStates::READY);
  }
  void OnUpdate(float stateSeconds, float seconds) override {
    if (!mMonster.Buffs().CanMove())
      mMonster.Body().ComeDown(stateSeconds);
    else if (mMonster.ShouldReturnToOriginOnIdle())
      mMonster.Body().MoveHome(stateSeconds);
    else
      mMonster.Body().CorrectPrediction(Time().delta * 100);
    mMonster.UpdateMP(seconds);
  }
};

class Cast : public MonsterState {
 public:
  using MonsterState::MonsterState;
  StateTags Tag() const override { return StateTags::CAST; }

 protected:
  float Speed() const override { return mMonster.Buffs().CastSpeed(); }
  void OnEnter() override {
    SkillControllerBase* skill = mMonster.CurrentSkill();
    Timer = mMonster.totalCastTime = skill ? skill->ModifiableCastTime() : 0;
    if (!skill) return;
    mMonster.RemoveMP(float(skill->ModifiableMpCost()));
    mMonster.RecordSkillCasted(*skill);
    skill->ClientSetState(SkillStates::CASTING);
  }
  void OnUpdate(float stateSeconds, float seconds) override {
    if (mMonster.ShouldReturnToOriginOnIdle()) mMonster.Body().MoveHome(stateSeconds);
    mMonster.Body().CorrectPrediction(Time().delta);
    mMonster.UpdateMP(seconds);
  }
  void OnExit() override { Timer = 0; }
  void Decide() override {
    SkillControllerBase* skill = mMonster.CurrentSkill();
    if (!skill) return mMonster.GoToState(StateTags::IDLE);
    if (Timer > 0 && !skill->ForceImmediateCast) return;
    if (skill->UsesUpTurbo()) mMonster.TellTurboUsed();
    mMonster.GoToState(skill->Runs() ? StateTags::MOVE : StateTags::ATTACK);
  }
};

/// The monster runs to its target, or its skill moves it.
class Move : public MonsterState {
 public:
  using MonsterState::MonsterState;
  StateTags Tag() const override { return StateTags::MOVE; }

 protected:
  float Speed() const override { return mMonster.Buffs().MoveSpeed(); }
  void OnEnter() override {
    m_movement.Reset();
    m_target = nullptr;
    SkillControllerBase* skill = mMonster.CurrentSkill();
    std::vector<MonsterController*> targets = mMonster.GetCurrentTargets();
    mMonster.SetTarget(targets.size() == 1 ? targets.front() : nullptr);
    if (targets.size() != 1)
      LogError(
          "MonsterController - MOVE-OnEnterState : NOT IMPLEMENTED. Multiple monster targets, I don't know which one to go for");
    if (!skill) return;
    ChooseTarget(*skill);
    skill->MoveOnEnter();
    if (m_target) StartRun(*skill);
  }
  void OnUpdate(float stateSeconds, float seconds) override {
    mMonster.UpdateMP(seconds);
    SkillControllerBase* skill = mMonster.CurrentSkill();
    if (skill && skill->OverridesMonsterMovement()) return skill->MoveOnUpdate(stateSeconds);
    if (!m_usesCustomTarget && mMonster.Target()) m_target = &mMonster.Target()->GetTrackeableEntity();
    if (!m_movement || !m_target || IsThere()) return;
    m_movement->target = m_target;
    mMonster.Body().SetPosition(m_movement->GetPosition(stateSeconds));
  }
  void OnExit() override {
    if (SkillControllerBase* skill = mMonster.CurrentSkill()) skill->MoveOnExit();
    m_movement.Reset();
  }
  void Decide() override {
    SkillControllerBase* skill = mMonster.CurrentSkill();
    if (!skill || TimeInState > skill->MoveTimeLimit()) return mMonster.GoToState(StateTags::IDLE);  // it has missed
    bool arrived = skill->OverridesMonsterMovement() ? skill->HasArrived() : !m_movement || IsThere();
    if (arrived) mMonster.GoToState(StateTags::ATTACK);
  }

 private:
  void ChooseTarget(SkillControllerBase& skill) {
    MonsterController* target = mMonster.Target();
    BattleEntity* custom = skill.GetCustomTarget(target);
    m_usesCustomTarget = custom != nullptr;
    if (custom) mMonster.Body().Box().ClearCollisionWith(custom->id);
    if (target) mMonster.Body().Box().ClearCollisionWith(target->Body().Box().id);
    m_target = custom ? custom : target ? &target->GetTrackeableEntity() : nullptr;
  }
  void StartRun(SkillControllerBase& skill) {
    MovementType type = skill.GetMovementType();
    if (type == MovementType::Melee)
      m_movement = Make<BattleEntityMovement>(mMonster.GetMonsterMovementParams());
    else if (type == MovementType::Charge)
      m_movement = Make<BattleEntityMovement>(skill.GetMovementParams());
    else
      return;
    m_movement->OnJumpStartedEvent.Connect(mMonster, [this] { mMonster.OnJumpStartedEvent(); });
    m_movement->OnJumpEndedEvent.Connect(mMonster, [this] { mMonster.OnJumpEndedEvent(); });
    m_movement->InitializeMovement(mMonster.Body().Position(), mMonster, *m_target);
  }
  bool IsThere() const { return !m_target || mMonster.Body().HasReached(*m_target); }

  Owned<BattleEntityMovement> m_movement;
  Ref<BattleEntity> m_target;
  bool m_usesCustomTarget = false;
};

class Attack : public MonsterState {
 public:
  using MonsterState::MonsterState;
  StateTags Tag() const override { return StateTags::ATTACK; }

 protected:
  float Speed() const override { return mMonster.Buffs().AttackSpeed(); }
  void OnEnter() override { m_hasStruck = false; }
  void OnUpdate(float, float seconds) override {
    mMonster.Body().CorrectPrediction(Time().delta);
    mMonster.UpdateMP(seconds);
  }
  void Decide() override {
    SkillControllerBase* skill = mMonster.CurrentSkill();
    if (!skill) return mMonster.GoToState(StateTags::IDLE);
    const SkillDef& def = *skill->SkillDefinition();
    float length = skill->AttackTime();
    float moment = def.attackMomentPercent > 0 ? length * def.attackMomentPercent / 100 : std::min(strikeAfter, length);
    if (TimeInState >= moment && !std::exchange(m_hasStruck, true)) mMonster.CurrentBattle()->StrikeWithTick(mMonster);
    if (TimeInState >= length) mMonster.GoToState(StateTags::IDLE);
  }

 private:
  bool m_hasStruck = false;
};

/// The monster prepares to leave for another one of the team. Until it retreats, it can be interrupted.
class Change : public MonsterState {
 public:
  using MonsterState::MonsterState;
  StateTags Tag() const override { return StateTags::CHANGE; }

 protected:
  void OnEnter() override {
    TellScreens(mMonster, BattleEvents().ClientOnMonsterStartsSwitch);
    Timer = MonsterController::totalChangeTime();
  }
  void OnUpdate(float stateSeconds, float) override { mMonster.UpdateMP(stateSeconds); }
  void OnExit() override { Timer = 0; }
  void Decide() override {
    if (Timer <= 0) mMonster.GoToState(StateTags::RETREAT);
  }
};

class Retreat : public MonsterState {
 public:
  using MonsterState::MonsterState;
  StateTags Tag() const override { return StateTags::RETREAT; }

 protected:
  void OnEnter() override {
    TellScreens(mMonster, BattleEvents().ClientOnMonsterRetreat);
    Timer = MonsterController::totalRetreatTime;
    mMonster.Data().statistics.timeInCurrentBattle = 0;
  }
  void OnExit() override { Timer = 0; }
  void Decide() override {
    if (Timer <= 0) mMonster.OwnerPlayer()->FinishChange();
  }
};

/// The monster is knocked out. After a while the next one of the team comes.
class Dead : public MonsterState {
 public:
  using MonsterState::MonsterState;
  StateTags Tag() const override { return StateTags::DEAD; }

 protected:
  void OnEnter() override {
    m_isOver = false;
    TellScreens(mMonster, BattleEvents().ClientOnMonsterDeath);
    mMonster.EndStyle();
  }
  void OnUpdate(float stateSeconds, float) override { mMonster.Body().ComeDown(stateSeconds); }
  void Decide() override {
    if (TimeInState < MonsterController::totalDeathTime || std::exchange(m_isOver, true)) return;
    mMonster.MonsterDeathEndedEvent(mMonster);
    mMonster.OwnerPlayer()->BringNext();
  }

 private:
  bool m_isOver = false;
};
}  // namespace MonsterStates

std::unique_ptr<MonsterState> MakeMonsterState(StateTags tag, MonsterController& monster) {
  switch (tag) {
    case StateTags::SPAWN: return std::make_unique<MonsterStates::Spawn>(monster);
    case StateTags::IDLE: return std::make_unique<MonsterStates::Idle>(monster);
    case StateTags::CAST: return std::make_unique<MonsterStates::Cast>(monster);
    case StateTags::MOVE: return std::make_unique<MonsterStates::Move>(monster);
    case StateTags::ATTACK: return std::make_unique<MonsterStates::Attack>(monster);
    case StateTags::CHANGE: return std::make_unique<MonsterStates::Change>(monster);
    case StateTags::DEAD: return std::make_unique<MonsterStates::Dead>(monster);
    case StateTags::RETREAT: return std::make_unique<MonsterStates::Retreat>(monster);
    case StateTags::INIT: break;
  }
  return nullptr;
}
