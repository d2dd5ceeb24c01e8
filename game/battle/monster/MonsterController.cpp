// What a monster is and has. MonsterSteps.cpp lets time pass, MonsterCalls.cpp has the server's messages, and MonsterEffects.cpp
// damage and healing.
#include "game/battle/monster/MonsterController.h"

#include "engine/base/Find.h"
#include "engine/base/Log.h"
#include "game/base/GameConfig.h"
#include "game/battle/Battle.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterStates.h"
#include "game/battle/skills/SkillFactory.h"
#include "game/battle/styles/StyleFactory.h"
#include "game/data/GameDataLookups.h"

MonsterController::MonsterController() {
  for (size_t i = 0; i < m_statePool.size(); i++) m_statePool[i] = MakeMonsterState(StateTags(i), *this);
}

void MonsterController::OnCreate() {
  syncInterval = float(GameConfig::MONSTER_SYNC_INTERVAL_MS) / 1000;
  LogInfo("Monster SyncInterval: {}", syncInterval);
}

void MonsterController::OnDestroy() {
  if (m_battle) {  // without its battle there is nothing left that skills and buffs could undo
    ReleaseSkills();
    m_buffs.StopAll();
  }
  m_buffs.EndAll();
  NetObject::OnDestroy();
}

float MonsterController::totalChangeTime() { return GameConfig::TOTAL_CHANGE_TIME; }
float MonsterController::totalSpawnTime(bool afterKnockOut) {
  return afterKnockOut ? GameConfig::TOTAL_SPAWN_KO_TIME : GameConfig::TOTAL_SPAWN_TIME;
}

bool MonsterController::IsInLocalTeam() const { return mTeamNumber == Player::LocalPlayerTeam(); }

const MonsterDef& MonsterController::GetMonsterDef() const {
  static const MonsterDef unknown;
  const MonsterDef* def = m_battle->tables().MonsterDefs[m_monsterData->monsterRaceID];
  return def ? *def : unknown;
}

MonsterMovementParams MonsterController::GetMonsterMovementParams() const {
  SkillControllerBase* skill = CurrentSkill();
  if (skill && skill->mockupMonsterMovementParams) return *skill->mockupMonsterMovementParams;
  return GetMonsterDef().GetMonsterMovementParams();
}

int MonsterController::AttributeLevel(Attribute attribute) const { return ValueOr(Attributes(), attribute).GetTotalValue(); }

// --- Another monster ---

void MonsterController::SetMonsterData(std::shared_ptr<MonsterDataInBattle> data) {
  m_monsterData = std::move(data);
  m_currentSkillIndex = -1;
  maxHP = m_monsterData->maxHP;
  ModifiableEnergyRecoverRate = BonusFloatStat(m_monsterData->energyRecover);
  LifeStealPct = BonusFloatStat();
  AttributeLevels levels;
  for (Attribute attribute : AttributesArray)
    levels[attribute] = ModifiableIntStat(ValueOr(m_monsterData->attributeLevels, attribute).baseValue);
  mModifiableAttributes = BonusAttributes(std::move(levels));
  EndStyle();
  m_body.Fit(GetSkinDefForSkin(m_monsterData->MonsterSkinDataActive));
  MakeSkills();
  monsterReloadedEvent();
}

void MonsterController::MakeSkills() {
  ReleaseSkills();
  for (int slot = 0; slot < 4; slot++) {
    std::shared_ptr<const SkillDef> def = m_battle->tables().SkillDefs.Share(m_monsterData->GetSkillIDForSlot(slot));
    AddSkill(slot, def.get() ? def->controllerScript : "", false);
  }
  for (int slot = 0; slot < 4; slot++) {
    const SkillDef* def = m_battle->tables().SkillDefs[m_monsterData->GetSkillIDForSlot(slot)];
    if (def && !def->auxControllerScript.empty()) AddSkill(slot, def->auxControllerScript, true);
  }
}

/// If the class is unknown, the slot stays empty, so that the other skills keep their numbers.
void MonsterController::AddSkill(int slot, const std::string& className, bool isAux) {
  std::shared_ptr<const SkillDef> def = m_battle->tables().SkillDefs.Share(m_monsterData->GetSkillIDForSlot(slot));
  if (!def.get()) def = nullptr;
  Owned<SkillControllerBase> skill = CreateSkillController(className);
  if (!skill) {
    skill = CreateSkillController("");
    def = nullptr;
  }
  SkillControllerBase& added = *m_skills.emplace_back(std::move(skill));
  added.Initialize(*this, slot, def, isAux);
}

void MonsterController::ReleaseSkills() {
  for (auto& skill : m_skills) {
    skill->OnDestroy();
    m_oldSkills.push_back(std::move(skill));
  }
  m_skills.clear();
}

void MonsterController::BeginStyle() {
  m_styleController = CreateStyle(m_monsterData->styleID, m_battle->tables());
  if (m_styleController) m_styleController->Initialize(*this);
}

// --- Skills ---

SkillControllerBase* MonsterController::GetSkill(int index) const {
  return index >= 0 && index < int(m_skills.size()) ? m_skills[size_t(index)].Get() : nullptr;
}

SkillControllerBase* MonsterController::GetSkillById(int id) const {
  for (auto& skill : m_skills)
    if (skill->SkillDefinition() && skill->SkillDefinition()->id == id) return skill.Get();
  return nullptr;
}

SkillControllerBase* MonsterController::GetSkillByControllerId(int id) const {
  for (auto& skill : m_skills)
    if (skill->ControllerID() == id) return skill.Get();
  return nullptr;
}

void MonsterController::SetSkill(int skillIndex, Owned<SkillControllerBase> skill) {
  if (!GetSkill(skillIndex)) return;
  std::swap(m_skills[size_t(skillIndex)], skill);
  skill->OnDestroy();
  m_oldSkills.push_back(std::move(skill));
  monsterReloadedEvent();
}

bool MonsterController::CanUseSkill(int skillIndex) const {
  SkillControllerBase* skill = GetSkill(skillIndex);
  return skill && skill->SkillDefinition() && skill->CanBeUsed() == SkillAvailability::AVAILABLE;
}

std::vector<MonsterController*> MonsterController::GetCurrentTargets() {
  SkillControllerBase* skill = CurrentSkill();
  if (!skill || !skill->SkillDefinition()) return {};
  return SkillControllerBase::GetSelectedTargetsFromIndex(*this, currentTargetIndex, skill->SkillDefinition()->targetType);
}

// --- What it bears, and where it is ---

bool MonsterController::ShouldReturnToOriginOnIdle() const {
  return !m_buffs.MoveTheMonster() && !(CurrentSkill() && CurrentSkill()->OverridesMonsterMovement());
}

bool MonsterController::CanCollideWith(const BattleEntity& entity, const IScaledDef* effect) {
  return std::ranges::all_of(m_buffs.All(), [&](auto& buff) { return buff->CanCollideWith(entity, effect); });
}

bool MonsterController::AcceptsProjectileCollision(Projectile& projectile) {
  ContactedWithProjectileEvent();
  return std::ranges::all_of(m_buffs.All(), [&](auto& buff) { return buff->AcceptsProjectileCollision(projectile); });
}

BattleEntity& MonsterController::GetTrackeableEntity() const {
  SkillControllerBase* skill = CurrentSkill();
  bool isHidden = m_body.IsBehindHome() || (skill && !skill->MovementIsTrackeable()) ||
                  !std::ranges::all_of(m_buffs.All(), [](auto& buff) { return buff->MovementIsTrackeable(); });
  return isHidden ? m_body.HomeEntity() : m_body.Box();
}
