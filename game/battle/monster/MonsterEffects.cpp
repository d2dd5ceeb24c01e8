// What the server does to a monster: damage, healing, energy and interruptions. Clients are told of all this.
#include "game/battle/Battle.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"

// --- Begin ---

void MonsterController::StartOnServer(Battle& battle, Player& owner, int playerNumber, int teamNumber) {
  m_battle = &battle;
  m_ownerPlayer = &owner;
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
  if (CurHP() <= 0 || m_nextState || !skill || !CanUseSkill(skillIndex)) return false;  // it already has something else to do
  if (!skill->Use(castTimer)) return false;
  m_currentSkillIndex = skillIndex;
  currentTargetIndex = targetIndex;
  if (CurrentStateTag() != StateTags::CAST) GoToState(StateTags::CAST);
  return true;
}

void MonsterController::ReadyTurbos() {
  if (StyleProgress() < 1 || Data().statistics.turboUsed) return;
  for (size_t i = 0; i < m_skills.size(); i++) {
    if (m_skills[i]->CurrentState() != SkillStates::INACTIVE || !m_skills[i]->IsTurbo()) continue;
    m_skills[i]->GoTo_READY();
    if (NetConnection* client = m_ownerPlayer->owner())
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
  m_buffs.Tell(&BuffControllerBase::OnSkillEffectReceived, skill, affected, &attacker);
  SkillEffectReceivedEvent(&attacker, skill.id, affected);
}

// --- Health ---

int MonsterController::Hurt(const IBattleEffector& source, int damage, uint32_t flags) {
  return Hurt(source, DamageEventData(source, damage, flags));
}

int MonsterController::Hurt(const IBattleEffector& source, DamageEventData event) {
  bool isDecided = m_battle->CurrentBattleResult().has_value();  // what still flies then hits nobody
  if (CurHP() <= 0 || isDecided) return 0;
  if (source.OwnerMonster() != this) event.amount *= m_battle->damageFactor;
  int untouchable = 0;
  for (auto& buff : m_buffs.All()) untouchable = std::max(untouchable, buff->LeastHP());
  event.amount = std::clamp(event.amount, 0, std::max(0, CurHP() - untouchable));
  event.SetFlag(event.amount == CurHP() ? DamageFlags::Damage | DamageFlags::Deadly : DamageFlags::Damage);
  bool isTold = event.amount > 0 || std::ranges::all_of(m_buffs.All(), [&](auto& buff) {
                  return buff->AllowZeroDamageEvent(source, source.BattleEffectorData());
                });
  Data().statistics.damageReceivedInCurrentBattle += event.amount;
  if (MonsterController* attacker = source.OwnerMonster()) attacker->Data().statistics.damageDoneInCurrentBattle += event.amount;
  if (isTold) TellDamage(event);
  for (auto* skills : {&m_skills, &m_oldSkills})  // a copied skill that was replaced may still have set a trap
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
  m_buffs.Tell(&BuffControllerBase::ModifyReceivedHeal, source, heal);
  int gained = std::clamp(RoundToInt(heal), 0, MaxHP() - CurHP());
  TellDamage(DamageEventData(source, gained, DamageFlags::Heal));
  SetHP(CurHP() + gained);
  return gained;
}

void MonsterController::SetHP(int amount) {
  bool wasAlive = CurHP() > 0;
  Data().curHP = std::clamp(amount, 0, MaxHP());
  if (!wasAlive || CurHP() > 0) return;
  m_battle->Tell(SyncMonsterStatsMessage{netId(), CurMP(), 0});
  m_toldHP = 0;
  ToAll(&MonsterController::RpcOnMonsterDied);
  MonsterDiedEvent(*this);
  for (const Ref<MonsterController>& monster : m_battle->Monsters())
    monster->Buffs().Tell(&BuffControllerBase::OnMonsterDied, *this);
  GoToState(StateTags::DEAD);
  m_buffs.StopAll();
  m_ownerPlayer->UpdateMonstersAlive();
}

void MonsterController::GainEnergy(const IBattleEffector& source, float amount) {
  AddMP(amount);
  ForceReplicateMP();
  if (amount > 0) TellDamage(DamageEventData(source, ToInt(amount), DamageFlags::Energy));
}

void MonsterController::TellDodged(const IBattleEffector& source) { TellDamage(DamageEventData(source, 0, DamageFlags::Dodged)); }

// --- Interruption ---

bool MonsterController::IsProtectedFromInterrupt() const {
  return std::ranges::any_of(m_buffs.All(), [](auto& buff) { return buff->ProtectsFromInterrupt(); });
}

bool MonsterController::Interrupt(const IBattleEffector& source) {
  if (CurHP() <= 0 || !IsOnField() || IsProtectedFromInterrupt()) return false;
  TellDamage(DamageEventData(source, 0, DamageFlags::Interrupted));
  if (CurrentStateTag() != StateTags::IDLE) GoToState(StateTags::IDLE);
  return true;
}
