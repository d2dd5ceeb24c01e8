// What the server does to a monster: blows, heals, energy, buffs. Everything here is told to the clients.
#include "game/battle/Battle.h"
#include "game/battle/Player.h"
#include "game/battle/buffs/BuffDebuffFactory.h"
#include "game/battle/monster/MonsterController.h"

// --- Begin ---

void MonsterController::StartOnServer(Battle& battle, Player& owner, int playerNumber, int teamNumber) {
  mBattle = &battle;
  mOwnerPlayer = &owner;
  mPlayerNumber = playerNumber;
  mTeamNumber = teamNumber;
  initialPosition = {0, 1, teamNumber == 0 ? -7.0f : 7.0f};
  mDynamicEntity = &battle.entities.Create(CollisionType::MONSTER, BoxEntity{2, 2, 2}, initialPosition);
  mDynamicEntity->collideable = this;
  mOriginEntity = &battle.entities.Create(CollisionType::GIZMO, SphereEntity{1}, initialPosition);
}

void MonsterController::ServerSetMonsterData(std::shared_ptr<MonsterDataInBattle> data) {
  SetMonsterData(std::move(data));
  ToAll(&MonsterController::RpcSetMonsterData, ToBytes(Data()));
}

// --- Skills ---

bool MonsterController::ServerUseSkill(int skillIndex, int targetIndex, float castTimer) {
  SkillControllerBase* skill = GetSkill(skillIndex);
  if (CurHP() <= 0 || mNextState || !skill || !CanUseSkill(skillIndex)) return false;  // one thing at a time
  for (size_t i = 0; i < mBuffDebuffs.size(); i++)
    if (!mBuffDebuffs[i]->OnWillUseSkill(skillIndex, targetIndex, castTimer)) return false;
  if (!skill->Use(castTimer)) return false;
  m_currentSkillIndex = skillIndex;
  currentTargetIndex = targetIndex;
  if (CurrentStateTag() != StateTags::CAST) GoToState(StateTags::CAST);
  return true;
}

void MonsterController::ReadyTurbos() {
  if (StyleProgress() < 1 || Data().statistics.turboUsed) return;
  for (size_t i = 0; i < mSkills.size(); i++) {
    if (mSkills[i]->CurrentState() != SkillStates::INACTIVE || !mSkills[i]->IsTurbo()) continue;
    mSkills[i]->GoTo_READY();
    if (NetConnection* client = mOwnerPlayer->owner())
      ToOne(*client, &MonsterController::TargetSkillStateChanged, int(i), SkillStates::READY);
  }
}

void MonsterController::TellTurboUsed() {
  Data().statistics.turboUsed = true;
  ToAll(&MonsterController::RpcTurboUsedEvent);
}

void MonsterController::TellSkillExecuted(const SkillControllerBase& skill, bool success,
                                          const std::vector<MonsterController*>& targets) {
  std::vector<uint32_t> ids;
  for (MonsterController* target : targets) ids.push_back(target->netId());
  m_lastSkillExecuted.emplace(skill);
  const SkillDef& def = *skill.SkillDefinition();
  ToAll(&MonsterController::RpcOnSkillExecuted, def.id, success, ToBytes(ids));
  HearSkillExecuted(def.id, success, targets);
}

void MonsterController::TellSkillEffect(const SkillDef& skill, MonsterController& attacker, bool affected) {
  ToAll(&MonsterController::RpcOnSkillEffectReceived, attacker.netId(), skill.id, affected);
  for (size_t i = 0; i < mBuffDebuffs.size(); i++) mBuffDebuffs[i]->OnSkillEffectReceived(skill, affected, &attacker);
  SkillEffectReceivedEvent(&attacker, skill.id, affected);
}

void MonsterController::TellBuffEffect(const BuffDef& buff, MonsterController& attacker, bool affected) {
  ToAll(&MonsterController::RpcOnBuffEffectReceived, attacker.netId(), buff.ID(), affected);
  for (size_t i = 0; i < mBuffDebuffs.size(); i++) mBuffDebuffs[i]->OnBuffEffectReceived(buff, affected, &attacker);
  BuffEffectReceivedEvent(&attacker, buff.ID(), affected);
}

// --- Health ---

int MonsterController::TakeDamage(const IBattleEffector& source, int damage, uint32_t flags) {
  return TakeDamage(source, DamageEventData(source, damage, flags));
}

int MonsterController::TakeDamage(const IBattleEffector& source, DamageEventData event) {
  if (CurHP() <= 0) return 0;
  int untouchable = 0;
  for (auto& buff : mBuffDebuffs) untouchable = std::max(untouchable, buff->LeastHP());
  event.amount = std::clamp(event.amount, 0, std::max(0, CurHP() - untouchable));
  event.SetFlag(event.amount == CurHP() ? DamageFlags::Damage | DamageFlags::Deadly : DamageFlags::Damage);
  bool isTold = event.amount > 0 || std::ranges::all_of(mBuffDebuffs, [&](auto& buff) {
                  return buff->AllowZeroDamageEvent(source, source.BattleEffectorData());
                });
  Data().statistics.damageReceivedInCurrentBattle += event.amount;
  if (MonsterController* attacker = source.OwnerMonster()) attacker->Data().statistics.damageDoneInCurrentBattle += event.amount;
  if (isTold) TellDamage(event);
  for (size_t i = 0; i < mSkills.size(); i++) mSkills[i]->OnDamageTaken(event);
  SetHP(CurHP() - event.amount);
  return event.amount;
}

void MonsterController::TellDamage(const DamageEventData& event) {
  ToAll(&MonsterController::RpcDamageReceivedEvent, std::optional(event));
  Hear(event);
}

int MonsterController::TakeHeal(const IBattleEffector& source, float heal) {
  if (CurHP() <= 0) return 0;
  for (size_t i = 0; i < mBuffDebuffs.size(); i++) mBuffDebuffs[i]->ModifyReceivedHeal(source, heal);
  int gained = std::clamp(RoundToInt(heal), 0, MaxHP() - CurHP());
  TellDamage(DamageEventData(source, gained, DamageFlags::Heal));
  SetHP(CurHP() + gained);
  return gained;
}

void MonsterController::SetHP(int amount) {
  bool wasAlive = CurHP() > 0;
  Data().curHP = std::clamp(amount, 0, MaxHP());
  if (!wasAlive || CurHP() > 0) return;
  mBattle->Tell(SyncMonsterStatsMessage{netId(), CurMP(), 0});
  m_toldHP = 0;
  ToAll(&MonsterController::RpcOnMonsterDied);
  MonsterDiedEvent(*this);
  for (const Ref<MonsterController>& monster : mBattle->Monsters())
    for (size_t i = 0; i < monster->mBuffDebuffs.size(); i++) monster->mBuffDebuffs[i]->OnMonsterDied(*this);
  GoToState(StateTags::DEAD);
  ForceRemoveAllBuffsAndDebuffs();
  mOwnerPlayer->UpdateMonstersAlive();
}

void MonsterController::GainEnergy(const IBattleEffector& source, float amount) {
  AddMP(amount);
  ForceReplicateMP();
  if (amount > 0) TellDamage(DamageEventData(source, ToInt(amount), DamageFlags::Energy));
}

void MonsterController::TellDodged(const IBattleEffector& source) { TellDamage(DamageEventData(source, 0, DamageFlags::Dodged)); }

// --- Interruption ---

bool MonsterController::IsProtectedFromInterrupt() const {
  return std::ranges::any_of(mBuffDebuffs, [](auto& buff) { return buff->ProtectsFromInterrupt(); });
}

bool MonsterController::Interrupt(const IBattleEffector& source) {
  if (CurHP() <= 0 || !IsOnField() || IsProtectedFromInterrupt()) return false;
  TellDamage(DamageEventData(source, 0, DamageFlags::Interrupted));
  if (CurrentStateTag() != StateTags::IDLE) GoToState(StateTags::IDLE);
  return true;
}

// --- Buffs ---

BuffControllerBase* MonsterController::AddBuff(const IBattleEffector& source, int buffId, int creationParam) {
  std::shared_ptr<const BuffDef> def = mBattle->tables().BuffDefs.Share(buffId);
  MonsterController* caster = source.OwnerMonster();
  if (!def.get() || !caster || CurHP() <= 0) return nullptr;
  bool isProtected = !IsAffectedByBuff(*def, caster) || std::ranges::any_of(mBuffDebuffs, [&](auto& buff) {
    return buff->ProtectsFromBuffBeingAddedOrRefreshed(*def, source);
  });
  if (isProtected) return nullptr;
  if (BuffControllerBase* present = FindBuff(def->name)) {
    present->Restart();
    return present;
  }
  Owned<BuffControllerBase> buff = CreateBuffController(def->controllerScript);
  if (!buff) return nullptr;
  buff->Initialize(*this, *caster, def, creationParam);
  BuffControllerBase& added = *mBuffDebuffs.emplace_back(std::move(buff));
  added.OnCreate();
  ByteWriter record;
  WriteBuff(record, added);
  ToAll(&MonsterController::RpcBuffDebuffAdded, record.Take());
  HearBuffAdded(added);
  for (size_t i = 0; i < mBuffDebuffs.size(); i++)
    if (mBuffDebuffs[i].Get() != &added) mBuffDebuffs[i]->OnBuffAdded(*def);
  return &added;
}

void MonsterController::RemoveBuff(int id) {
  for (size_t i = 0; i < mBuffDebuffs.size(); i++)
    if (mBuffDebuffs[i]->Def()->ID() == id) mBuffDebuffs[i]->Stop();
}

void MonsterController::ForceRemoveAllBuffsAndDebuffs() {
  for (size_t i = 0; i < mBuffDebuffs.size(); i++) mBuffDebuffs[i]->Stop();
}

void MonsterController::EndBuffsWithChange() {
  for (size_t i = 0; i < mBuffDebuffs.size(); i++) {
    mBuffDebuffs[i]->OnMonsterIsChanging();
    if (mBuffDebuffs[i]->Def()->removableWithChange) mBuffDebuffs[i]->Stop();
  }
  RemoveEndedBuffs();
}

void MonsterController::RemoveEndedBuffs() {
  for (size_t i = 0; i < mBuffDebuffs.size();) {
    if (!mBuffDebuffs[i]->ShouldBeDestroyed()) {
      i++;
      continue;
    }
    Owned<BuffControllerBase> buff = std::move(mBuffDebuffs[i]);
    mBuffDebuffs.erase(mBuffDebuffs.begin() + ptrdiff_t(i));
    BuffControllerBase& ended = *buff;
    m_removedBuffs.push_back(std::move(buff));
    ToAll(&MonsterController::RpcBuffDebuffEnded, ended.Def()->ID(), ended.EffectorId());
    HearBuffEnded(ended);
    for (size_t other = 0; other < mBuffDebuffs.size(); other++) mBuffDebuffs[other]->OnBuffEnded(*ended.Def());
  }
}
