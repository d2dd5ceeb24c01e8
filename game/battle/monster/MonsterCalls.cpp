// What the server tells clients about a monster, and what clients do then.
#include "engine/base/Log.h"
#include "game/base/GameConfig.h"
#include "game/battle/Battle.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"

// --- Its whole state ---

void MonsterController::Introduce(NetConnection& client) {
  ByteWriter state;
  WriteState(state);
  ToOne(client, &MonsterController::RpcClientInitialize, m_ownerPlayer->netId(), m_battle->netId(), m_body.Home(), state.Take());
}

void MonsterController::IntroduceState(NetConnection& client) {
  if (m_currentState)
    ToOne(client, &MonsterController::RpcOnStateChanged, CurrentStateTag(), ToBytes(m_currentSkillIndex, WhatIsUnderWay()));
  ToOne(client, &MonsterController::TargetSetBuffs, m_buffs.Write());
}

void MonsterController::WriteState(ByteWriter& writer) const {
  writer.Write(uint8_t(0), m_currentSkillIndex, mPlayerNumber.Get(), mTeamNumber.Get());
  m_body.Write(writer);
  writer.Write(*m_monsterData, int(m_skills.size()));
  for (auto& skill : m_skills) {  // each on its own: the client may have another skill in this slot, and read less
    ByteWriter own;
    skill->Serialize(own);
    writer.Write(own.Take());
  }
}

void MonsterController::RpcClientInitialize(uint32_t ownerPlayer, uint32_t battle, Vec3 position, Bytes state) {
  auto* owner = dynamic_cast<Player*>(Beside(ownerPlayer));
  auto* place = dynamic_cast<Battle*>(Beside(battle));
  if (!owner || !place) return LogError("A monster came before its player or its battle");
  m_ownerPlayer = owner;
  m_battle = place;
  m_body.SetHome(position);
  ByteReader reader(state);
  ReadState(reader);
  BattleEvents().ClientOnMonsterControllerInit(*this);
}

void MonsterController::ReadState(ByteReader& reader) {
  reader.Read<uint8_t>();
  int skillIndex = reader.Read<int>();
  mPlayerNumber = reader.Read<int>();
  mTeamNumber = reader.Read<int>();
  m_body.Read(reader, m_battle->entities);
  SetMonsterData(std::make_shared<MonsterDataInBattle>(reader.Read<MonsterDataInBattle>()));
  m_currentSkillIndex = skillIndex;
  m_serverMP = CurMP();
  auto count = reader.Read<int>();
  for (int i = 0; i < std::min(count, int(m_skills.size())); i++) {
    auto bytes = reader.Read<Bytes>();
    ByteReader own(bytes);
    if (!bytes.empty()) m_skills[size_t(i)]->Deserialize(own);
  }
}

void MonsterController::RpcSetMonsterData(Bytes data) {
  if (!m_battle) return;
  SetMonsterData(std::make_shared<MonsterDataInBattle>(FromBytes<MonsterDataInBattle>(data)));
  m_serverMP = CurMP();
}

// --- State ---

MonsterController::UnderWay MonsterController::WhatIsUnderWay() const {
  return {m_currentState->TimeInState, m_currentState->Timer, totalCastTime, m_body.Position(),
          m_lastSkillCasted.value_or(SkillRecord())};
}

void MonsterController::GoOn(const UnderWay& now) {
  m_currentState->TimeInState = now.timeInState;
  m_currentState->Timer = now.timer;
  totalCastTime = now.totalCastTime;
  m_body.Jump(now.position);
  Data().curMP = m_serverMP;
  if (now.lastSkillCasted.skillID >= 0) m_lastSkillCasted = now.lastSkillCasted;
}

void MonsterController::RpcOnStateChanged(StateTags newState, Bytes payload) {
  if (newState == StateTags::CAST) m_castUnconfirmed = false;
  if (!HasData() || newState == StateTags::INIT) return LogWarning("A monster can't enter {} now", NameOf(newState));
  if (newState == CurrentStateTag()) {
    // The client has predicted this cast, but the slot may hold another skill by now.
    if (newState == StateTags::CAST && CurrentSkill()) RecordSkillCasted(*CurrentSkill());
    return;
  }
  if (m_castUnconfirmed) UndoCast();
  m_nextState = m_statePool[size_t(newState)].get();
  ByteReader reader(payload);
  m_currentSkillIndex = reader.Read<int>();
  if (!m_styleController) BeginStyle();
  OnServerStateChangedReceivedEvent(newState, *this);
  EnterPendingState();
  if (reader.left() > 0) GoOn(reader.Read<UnderWay>());
}

void MonsterController::TargetSkillStateChanged(int skillIndex, SkillStates state) {
  if (SkillControllerBase* skill = GetSkill(skillIndex)) skill->ClientSetState(state);
}

void MonsterController::RpcOnForceReplicateMP(float mp) {
  if (HasData()) Data().curMP = m_serverMP = mp;
}

void MonsterController::TellWhatIs(NetConnection& client) {
  ToOne(client, &MonsterController::RpcOnStateChanged, CurrentStateTag(), ToBytes(m_currentSkillIndex));
  ToOne(client, &MonsterController::RpcOnForceReplicateMP, CurMP());
}

void MonsterController::TellChanges(float seconds) {
  m_secondsSinceStats += seconds;
  if (m_toldHP != CurHP() || m_secondsSinceStats >= statsInterval) {
    m_battle->Tell(SyncMonsterStatsMessage{netId(), CurMP(), CurHP()});
    m_toldHP = CurHP();
    m_secondsSinceStats = 0;
  }
  m_secondsSinceEntity += seconds;
  const BattleEntity& box = m_body.Box();
  bool isSame = AlmostEqual(m_toldPosition, box.position) && m_toldShape == box.shape();
  if (isSame || m_secondsSinceEntity < float(GameConfig::ENTITY_SEND_RATE_MS) / 1000) return;
  m_battle->Tell(
      BattleEntityMessage{false, box.id, m_battle->netId(), box.position, box.collisionType, box.collisionsEnabled, box.shape()});
  m_toldPosition = box.position;
  m_toldShape = box.shape();
  m_secondsSinceEntity = 0;
}

// --- Buffs ---

void MonsterController::RpcBuffDebuffAdded(Bytes buff) {
  ByteReader reader(buff);
  if (HasData()) m_buffs.ReadOne(reader);
}

void MonsterController::TargetSetBuffs(Bytes buffs) {
  if (HasData()) m_buffs.Read(buffs);
}

void MonsterController::RpcBuffDebuffRestarted(int, int effectorId) {
  if (BuffControllerBase* buff = m_buffs.FindByEffector(effectorId)) buff->Restart();
}

void MonsterController::RpcBuffDebuffStep(int, int effectorId) {
  if (BuffControllerBase* buff = m_buffs.FindByEffector(effectorId)) BuffStepEvent(*buff);
}

void MonsterController::RpcBuffDebuffEnded(int, int effectorId) { m_buffs.End(effectorId); }

// --- What happened ---

void MonsterController::RpcOnSkillEffectReceived(uint32_t attacker, int skillId, bool affected) {
  if (m_battle) SkillEffectReceivedEvent(m_battle->FindMonster(attacker), skillId, affected);
}

void MonsterController::RpcOnBuffEffectReceived(uint32_t attacker, int buffId, bool affected) {
  if (m_battle) BuffEffectReceivedEvent(m_battle->FindMonster(attacker), buffId, affected);
}

void MonsterController::RpcOnSkillExecuted(int skillId, bool success, Bytes targets) {
  if (!HasData()) return LogError("[RpcOnSkillExecuted] - skillId {} executed, but mSkills is null", skillId);
  std::vector<MonsterController*> monsters;
  for (uint32_t id : FromBytes<std::vector<uint32_t>>(targets)) monsters.push_back(m_battle->FindMonster(id));
  m_monsterTarget = monsters.empty() ? nullptr : monsters.front();
  if (SkillControllerBase* skill = GetSkillById(skillId))
    m_lastSkillExecuted.emplace(*skill);
  else
    LogError("[RpcOnSkillExecuted] - received skillId: {} but couldn't find its controller", skillId);
  HearSkillExecuted(skillId, success, monsters);
}

void MonsterController::HearSkillExecuted(int skillId, bool success, const std::vector<MonsterController*>& targets) {
  const SkillDef* def = m_battle->tables().SkillDefs[skillId];
  if (def) m_buffs.Tell(&BuffControllerBase::OnSkillExecuted, *def, success, targets);
  for (size_t i = 0; i < m_skills.size(); i++) m_skills[i]->OnSkillExecuted(skillId, success);
  SkillExecutedEvent(skillId, success, targets);
}

void MonsterController::HearBuffAdded(BuffControllerBase& buff) {
  for (size_t i = 0; i < m_skills.size(); i++) m_skills[i]->OnBuffAdded(buff);
  BuffAddedEvent(buff);
}

void MonsterController::HearBuffEnded(BuffControllerBase& buff) {
  for (size_t i = 0; i < m_skills.size(); i++) m_skills[i]->OnBuffEnded(buff);
  BuffEndedEvent(buff);
}

void MonsterController::RpcTurboUsedEvent() {
  if (HasData()) Data().statistics.turboUsed = true;
}

void MonsterController::RpcDamageReceivedEvent(std::optional<DamageEventData> event) {
  if (!event || !HasData()) return;
  Hear(*event);
}

void MonsterController::Hear(const DamageEventData& event) {
  if (event.HasFlag(DamageFlags::Heal))
    m_buffs.Tell(&BuffControllerBase::OnHealTaken, float(event.amount));
  else
    m_buffs.Tell(&BuffControllerBase::OnDamageTaken, event);
  EventDamageReceived(event);
}
