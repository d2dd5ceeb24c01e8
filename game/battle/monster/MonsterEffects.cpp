// What the server does to a monster: damage, healing, energy and interruptions. Clients are told of all this.
#include "game/battle/Battle.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"

// --- Begin ---

void MonsterController::StartOnServer(Battle& battle, Player& owner, int playerNumber, int teamNumber) {
  mBattle = &battle;
  mOwnerPlayer = &owner;
  mPlayerNumber = playerNumber;
  mTeamNumber = teamNumber;
  m_body.Create(battle.entities, {0, 1, teamNumber == 0 ? -7.0f : 7.0f});
}

void MonsterController::ServerSetMonsterData(std::shared_ptr<MonsterDataInBattle> data) {
  SetMonsterData(std::move(data));
  ToAll(&MonsterController::RpcSetMonsterData, ToBytes(Data()));
}

// --- Skills ---

bool MonsterController::ServerUseSkill(int skillIndex, int targetIndex, float castTimer) {
  SkillControllerBase* skill = GetSkill(skillIndex);
  if (CurHP() <= 0 || mNextState || !skill || !CanUseSkill(skillIndex)) return false;  // it already has something else to do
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
  mBuffs.Tell(&BuffControllerBase::OnSkillEffectReceived, skill, affected, &attacker);
  SkillEffectReceivedEvent(&attacker, skill.id, affected);
}

// --- Health ---

int MonsterController::Hurt(const IBattleEffector& source, int damage, uint32_t flags) {
  return Hurt(source, DamageEventData(source, damage, flags));
}

int MonsterController::Hurt(const IBattleEffector& source, DamageEventData event) {
  bool isDecided = mBattle->CurrentBattleResult().has_value();  // what still flies then hits nobody
  if (CurHP() <= 0 || isDecided) return 0;
  if (source.OwnerMonster() != this) event.amount *= mBattle->damageFactor;
  int untouchable = 0;
  for (auto& buff : mBuffs.All()) untouchable = std::max(untouchable, buff->LeastHP());
  event.amount = std::clamp(event.amount, 0, std::max(0, CurHP() - untouchable));
  event.SetFlag(event.amount == CurHP() ? DamageFlags::Damage | DamageFlags::Deadly : DamageFlags::Damage);
  bool isTold = event.amount > 0 || std::ranges::all_of(mBuffs.All(), [&](auto& buff) {
                  return buff->AllowZeroDamageEvent(source, source.BattleEffectorData());
                });
  Data().statistics.damageReceivedInCurrentBattle += event.amount;
  if (MonsterController* attacker = source.OwnerMonster()) attacker->Data().statistics.damageDoneInCurrentBattle += event.amount;
  if (isTold) TellDamage(event);
  for (auto* skills : {&mSkills, &mOldSkills})  // a copied skill that was replaced may still have set a trap
    for (size_t i = 0; i < skills->size(); i++) (*skills)[i]->OnDamageTaken(event);
  SetHP(CurHP() - event.amount);
  return event.amount;
}

void MonsterController::TellDamage(const DamageEventData& event) {
  ToAll(&MonsterController::RpcDamageReceivedEvent, std::optional(event));
  Hear(event);
}

int MonsterController::Heal(const IBattleEffector& source, float heal) {
  if (CurHP() <= 0) return 0;
  mBuffs.Tell(&BuffControllerBase::ModifyReceivedHeal, source, heal);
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
  mToldHP = 0;
  ToAll(&MonsterController::RpcOnMonsterDied);
  MonsterDiedEvent(*this);
  for (const Ref<MonsterController>& monster : mBattle->Monsters())
    monster->Buffs().Tell(&BuffControllerBase::OnMonsterDied, *this);
  GoToState(StateTags::DEAD);
  mBuffs.StopAll();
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
  return std::ranges::any_of(mBuffs.All(), [](auto& buff) { return buff->ProtectsFromInterrupt(); });
}

bool MonsterController::Interrupt(const IBattleEffector& source) {
  if (CurHP() <= 0 || !IsOnField() || IsProtectedFromInterrupt()) return false;
  TellDamage(DamageEventData(source, 0, DamageFlags::Interrupted));
  if (CurrentStateTag() != StateTags::IDLE) GoToState(StateTags::IDLE);
  return true;
}
