// What a skill is, costs and may do. SkillEffects.cpp has its damage, strikes and shots.
#include "game/battle/skills/SkillControllerBase.h"

#include "engine/base/Log.h"
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

void SkillControllerBase::Initialize(MonsterController& monster, int skillIndex, std::shared_ptr<const SkillDef> skillDef,
                                     bool isAux) {
  mMonster = &monster;
  mSkillDef = std::move(skillDef);
  m_skillIndex = skillIndex;
  m_ControllerID = isAux ? skillIndex + AUX_CONTROLLER : skillIndex;
  m_hashedOwnerMonsterUID = monster.Data().HashedMonsterUID();
  Enabled = true;
  mockupAttributeLevels.clear();
  mockupMonsterMovementParams.reset();
  display = {};
  clampCastTime = !mSkillDef || mSkillDef->clampCastTime;
  m_isTurbo = mSkillDef && mSkillDef->isTurbo;
  m_modifiableCastTime = BonusFloatStat(mSkillDef ? mSkillDef->castTime : 0);
  m_modifiableMpCost = BonusIntStat(mSkillDef ? mSkillDef->mpCost : 0);
  bool mustWait = m_isTurbo && !mSkillDef->infiniteTurbo && !monster.Data().statistics.styleActivated;
  if (mustWait)
    GoTo_INACTIVE();
  else
    GoTo_READY();
  OnInitializedEvent();
}

void SkillControllerBase::GoTo(SkillStates state) {
  m_currentState = state;
  StateChangedEvent(m_skillIndex, state);
}

bool SkillControllerBase::Decides() const { return mMonster->IsServers(); }
Battle& SkillControllerBase::battle() const { return *mMonster->CurrentBattle(); }
uint32_t SkillControllerBase::OwnerNetId() const { return mMonster ? mMonster->netId() : 0; }

Ref<IFXController> SkillControllerBase::Effects() const {
  return battle().view ? battle().view->GetFXController(*mMonster) : Ref<IFXController>();
}

void SkillControllerBase::SendPayload(Bytes payload) const {
  battle().Tell(SkillMessageBase{mMonster->netId(), m_ControllerID, std::move(payload)});
}

// --- Time and cost ---

float SkillControllerBase::ModifiableCastTime() const {
  float seconds = m_modifiableCastTime.GetTotalValue();
  return clampCastTime && mSkillDef ? std::max(seconds, 1.0f) : seconds;
}

float SkillControllerBase::AttackTime() const {
  constexpr float usual = 0.75f;
  return mSkillDef && mSkillDef->attackTime > 0 ? mSkillDef->attackTime : usual;
}

StatBonus SkillControllerBase::AddRelativeCastTimeBonus(float share) {
  StatBonus bonus = m_modifiableCastTime.AddBonusPercent(share);
  mMonster->monsterSkillStatsModifiedEvent(m_skillIndex);
  return bonus;
}

StatBonus SkillControllerBase::AddAbsoluteCastTimeBonus(float seconds) {
  StatBonus bonus = m_modifiableCastTime.AddBonusAbsolute(seconds);
  mMonster->monsterSkillStatsModifiedEvent(m_skillIndex);
  return bonus;
}

StatBonus SkillControllerBase::AddAbsoluteMpCostBonus(int cost) {
  StatBonus bonus = m_modifiableMpCost.AddBonusAbsolute(cost);
  mMonster->monsterSkillStatsModifiedEvent(m_skillIndex);
  return bonus;
}

// --- Use ---

bool SkillControllerBase::Runs() const {
  MovementType movement = GetMovementType();
  return movement == MovementType::Melee || movement == MovementType::Charge || movement == MovementType::Custom;
}

bool SkillControllerBase::TurboIsReady() const {
  return mSkillDef->infiniteTurbo || (mMonster->StyleProgress() == 1 && !mMonster->Data().statistics.turboUsed);
}

SkillAvailability SkillControllerBase::CanBeUsed() const {
  if (!mSkillDef) return SkillAvailability::NULL_SKILL;
  if (!Enabled) return SkillAvailability::PREVENTED_BY_SKILL;
  for (auto& buff : mMonster->Buffs().All())
    if (!buff->CanUseSkill(m_skillIndex, 0)) return SkillAvailability::PREVENTED_BY_BUFF;
  if (Runs() && !mMonster->Buffs().CanMove()) return SkillAvailability::PREVENTED_BY_BUFF;
  if (IsTurbo() && !TurboIsReady()) return SkillAvailability::IS_TURBO_NOT_READY;
  if (mMonster->CurrentStateTag() != StateTags::IDLE || m_currentState == SkillStates::CASTING)
    return SkillAvailability::MONSTER_NOT_IDLE;
  if (mMonster->CurMP() < float(ModifiableMpCost())) return SkillAvailability::NOT_ENOUGH_MP;
  return SkillAvailability::AVAILABLE;
}

bool SkillControllerBase::Use(float) {
  if (m_currentState != SkillStates::READY) return false;
  ForceImmediateCast = false;
  GoTo_CASTING();
  return true;
}

// --- Targets ---

bool SkillControllerBase::GetPossibleTargets(MonsterController& monster, TargetType targetType,
                                             std::vector<MonsterController*>& targets) {
  Battle& battle = *monster.CurrentBattle();
  targets.clear();
  switch (targetType) {
    case TargetType::EnemySingle:
    case TargetType::EnemyAll: targets = battle.GetEnemies(monster); break;
    case TargetType::AllySingle:
    case TargetType::AllyAll: targets = battle.GetAllies(monster); break;
    case TargetType::Self: targets.push_back(&monster); break;
    case TargetType::Single:
    case TargetType::All:
      for (const Ref<MonsterController>& other : battle.Monsters())
        if (other) targets.push_back(other.Get());
      break;
  }
  if (targetType == TargetType::Single) return false;
  bool isOne = targetType == TargetType::EnemySingle || targetType == TargetType::AllySingle;
  return !isOne || targets.size() == 1;
}

std::vector<MonsterController*> SkillControllerBase::GetSelectedTargetsFromIndex(MonsterController& monster, int targetIndex,
                                                                                 TargetType targetType) {
  std::vector<MonsterController*> targets;
  if (!GetPossibleTargets(monster, targetType, targets)) {
    std::erase_if(targets, [&](MonsterController* target) { return target->PlayerNumber() != targetIndex; });
    if (targets.empty()) LogError("[GetSelectedTargetsFromIndex] Invalid target for index:{}", targetIndex);
    if (targets.size() > 1) targets.resize(1);
  } else if (targets.empty()) {
    LogError("[GetSelectedTargetsFromIndex] No targets found");
  }
  return targets;
}
