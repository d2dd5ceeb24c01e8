// What a monster is and has. Time passes in MonsterSteps.cpp, the server speaks in MonsterCalls.cpp, blows land in
// MonsterEffects.cpp.
#include "game/battle/monster/MonsterController.h"

#include "engine/base/Log.h"
#include "game/base/GameConfig.h"
#include "game/battle/Battle.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterStates.h"
#include "game/battle/skills/SkillFactory.h"
#include "game/battle/styles/StyleFactory.h"
#include "game/data/GameDataLookups.h"

MonsterController::MonsterController() {
  for (size_t i = 0; i < mStatePool.size(); i++) mStatePool[i] = MakeMonsterState(StateTags(i), *this);
}

void MonsterController::OnCreate() { syncInterval = float(GameConfig::MONSTER_SYNC_INTERVAL_MS) / 1000; }

void MonsterController::OnDestroy() {
  if (mBattle) {  // else all that they could give back is gone, too
    ReleaseSkills();
    for (auto& buff : mBuffDebuffs) buff->Stop();
  }
  NetObject::OnDestroy();
}

float MonsterController::totalChangeTime() { return GameConfig::TOTAL_CHANGE_TIME; }
float MonsterController::totalSpawnTime(bool afterKnockOut) {
  return afterKnockOut ? GameConfig::TOTAL_SPAWN_KO_TIME : GameConfig::TOTAL_SPAWN_TIME;
}

bool MonsterController::IsInLocalTeam() const { return mTeamNumber == Player::LocalPlayerTeam(); }

const MonsterDef& MonsterController::GetMonsterDef() const {
  static const MonsterDef unknown;
  const MonsterDef* def = mBattle->tables().MonsterDefs[mMonsterData->monsterRaceID];
  return def ? *def : unknown;
}

MonsterMovementParams MonsterController::GetMonsterMovementParams() const {
  SkillControllerBase* skill = CurrentSkill();
  if (skill && skill->mockupMonsterMovementParams) return *skill->mockupMonsterMovementParams;
  return GetMonsterDef().GetMonsterMovementParams();
}

int MonsterController::AttributeLevel(Attribute attribute) const {
  auto level = Attributes().find(attribute);
  return level == Attributes().end() ? 0 : level->second.GetTotalValue();
}

// --- Another monster ---

void MonsterController::SetMonsterData(std::shared_ptr<MonsterDataInBattle> data) {
  mMonsterData = std::move(data);
  m_currentSkillIndex = -1;
  maxHP = mMonsterData->maxHP;
  ModifiableEnergyRecoverRate = BonusFloatStat(mMonsterData->energyRecover);
  LifeStealPct = BonusFloatStat();
  AttributeLevels levels;
  for (Attribute attribute : AttributesArray) {
    auto known = mMonsterData->attributeLevels.find(attribute);
    levels[attribute] = ModifiableIntStat(known == mMonsterData->attributeLevels.end() ? 0 : known->second.baseValue);
  }
  mModifiableAttributes = BonusAttributes(std::move(levels));
  EndStyle();
  FitEntities();
  MakeSkills();
  monsterReloadedEvent();
}

void MonsterController::FitEntities() {
  mDynamicEntity->position = initialPosition;
  if (const MonsterSkinDef* skin = GetSkinDefForSkin(mMonsterData->MonsterSkinDataActive)) {
    Vec3 size = skin->hitBoxSize;
    mDynamicEntity->SetShape(BoxEntity{size.x, size.y, size.z});
    mDynamicEntity->position.y = size.y / 2;
    mOriginEntity->SetShape(SphereEntity{size.z / 2});
  }
  initialPosition.y = mDynamicEntity->position.y;
  mOriginEntity->position = initialPosition;
  predictedEntityPosition = interpolatedEntityPosition = initialPosition;
}

void MonsterController::MakeSkills() {
  ReleaseSkills();
  for (int slot = 0; slot < 4; slot++) {
    std::shared_ptr<const SkillDef> def = mBattle->tables().SkillDefs.Share(mMonsterData->GetSkillIDForSlot(slot));
    AddSkill(slot, def.get() ? def->controllerScript : "", false);
  }
  for (int slot = 0; slot < 4; slot++) {
    const SkillDef* def = mBattle->tables().SkillDefs[mMonsterData->GetSkillIDForSlot(slot)];
    if (def && !def->auxControllerScript.empty()) AddSkill(slot, def->auxControllerScript, true);
  }
}

/// One whose class isn't known leaves its slot empty: the others keep their places.
void MonsterController::AddSkill(int slot, const std::string& className, bool isAux) {
  std::shared_ptr<const SkillDef> def = mBattle->tables().SkillDefs.Share(mMonsterData->GetSkillIDForSlot(slot));
  if (!def.get()) def = nullptr;
  Owned<SkillControllerBase> skill = CreateSkillController(className);
  if (!skill) {
    skill = CreateSkillController("");
    def = nullptr;
  }
  SkillControllerBase& added = *mSkills.emplace_back(std::move(skill));
  added.Initialize(*this, slot, def, isAux);
}

void MonsterController::ReleaseSkills() {
  for (auto& skill : mSkills) {
    skill->OnDestroy();
    m_oldSkills.push_back(std::move(skill));
  }
  mSkills.clear();
}

void MonsterController::BeginStyle() {
  mStyleController = CreateStyle(mMonsterData->styleID, mBattle->tables());
  if (mStyleController) mStyleController->Initialize(*this);
}

// --- Skills ---

SkillControllerBase* MonsterController::GetSkill(int index) const {
  return index >= 0 && index < int(mSkills.size()) ? mSkills[size_t(index)].Get() : nullptr;
}

SkillControllerBase* MonsterController::GetSkillById(int id) const {
  for (auto& skill : mSkills)
    if (skill->SkillDefinition() && skill->SkillDefinition()->id == id) return skill.Get();
  return nullptr;
}

SkillControllerBase* MonsterController::GetSkillByControllerId(int id) const {
  for (auto& skill : mSkills)
    if (skill->ControllerID() == id) return skill.Get();
  return nullptr;
}

void MonsterController::SetSkill(int skillIndex, Owned<SkillControllerBase> skill) {
  if (!GetSkill(skillIndex)) return;
  std::swap(mSkills[size_t(skillIndex)], skill);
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

// --- What its buffs say ---

BuffControllerBase* MonsterController::FindBuff(std::string_view name) const {
  for (auto& buff : mBuffDebuffs)
    if (!buff->ShouldBeDestroyed() && buff->Def()->name == name) return buff.Get();
  return nullptr;
}

BuffControllerBase* MonsterController::FindBuffByEffector(int effectorId) const {
  for (auto& buff : mBuffDebuffs)
    if (buff->EffectorId() == effectorId) return buff.Get();
  return nullptr;
}

bool MonsterController::HasBuff(int id) const {
  return std::ranges::any_of(mBuffDebuffs, [&](auto& buff) { return buff->Def()->ID() == id; });
}

bool MonsterController::CanMove() const {
  return std::ranges::all_of(mBuffDebuffs, [](auto& buff) { return buff->CanMove(); });
}

bool MonsterController::BeingMovedByBuff() const {
  return std::ranges::any_of(mBuffDebuffs, [](auto& buff) { return buff->OverridesMonsterMovement(); });
}

bool MonsterController::ShouldReturnToOriginOnIdle() const {
  return !BeingMovedByBuff() && !(CurrentSkill() && CurrentSkill()->OverridesMonsterMovement());
}

bool MonsterController::IsAffectedBySkill(const SkillDef& skill, const MonsterController* attacker) const {
  return std::ranges::none_of(mBuffDebuffs, [&](auto& buff) { return buff->ProtectsFromSkillEffect(skill, attacker); });
}

bool MonsterController::IsAffectedByBuff(const BuffDef& def, const MonsterController* attacker) const {
  return std::ranges::none_of(mBuffDebuffs, [&](auto& buff) { return buff->ProtectsFromBuffEffect(def, attacker); });
}

bool MonsterController::CanCollideWith(const BattleEntity& entity, const IScaledDef* effect) {
  return std::ranges::all_of(mBuffDebuffs, [&](auto& buff) { return buff->CanCollideWith(entity, effect); });
}

bool MonsterController::AcceptsProjectileCollision(Projectile& projectile) {
  ContactedWithProjectileEvent();
  return std::ranges::all_of(mBuffDebuffs, [&](auto& buff) { return buff->AcceptsProjectileCollision(projectile); });
}

namespace {
constexpr float leastSpeed = 0.1f;  // however many buffs slow it down, it comes to an end
}

float MonsterController::GetCastSpeedModifier() const {
  float speed = 1;
  for (auto& buff : mBuffDebuffs) speed += buff->CastSpeedModifier();
  return std::max(speed, leastSpeed);
}

float MonsterController::GetMoveSpeedModifier() const {
  float speed = 1;
  for (auto& buff : mBuffDebuffs) speed += buff->MoveSpeedModifier();
  return std::max(speed, leastSpeed);
}

float MonsterController::GetAttackSpeedModifier() const {
  float speed = 1;
  for (auto& buff : mBuffDebuffs) speed += buff->AttackSpeedModifier();
  return std::max(speed, leastSpeed);
}

// --- Where it is ---

bool MonsterController::HasReached(const BattleEntity& entity) const {
  return std::abs(entity.position.z - Position().z) <= (entity.GetDepth() + GetEntityDepth()) / 2;
}

BattleEntity& MonsterController::GetTrackeableEntity() const {
  bool isBehindHome = std::abs(mDynamicEntity->position.z) > std::abs(initialPosition.z);
  SkillControllerBase* skill = CurrentSkill();
  bool isHidden = isBehindHome || (skill && !skill->MovementIsTrackeable()) ||
                  !std::ranges::all_of(mBuffDebuffs, [](auto& buff) { return buff->MovementIsTrackeable(); });
  return isHidden ? *mOriginEntity : *mDynamicEntity;
}

void MonsterController::PushDisableCollision() {
  colStack++;
  mDynamicEntity->collisionsEnabled = false;
}

void MonsterController::PopDisableCollision() {
  colStack = std::max(colStack - 1, 0);
  if (colStack == 0) mDynamicEntity->collisionsEnabled = true;
}

void MonsterController::ResetCollisions() {
  colStack = 0;
  mDynamicEntity->collisionsEnabled = true;
}
