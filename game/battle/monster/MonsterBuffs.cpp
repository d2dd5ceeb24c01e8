#include "game/battle/monster/MonsterBuffs.h"

#include "engine/base/Log.h"
#include "game/battle/Battle.h"
#include "game/battle/buffs/BuffDebuffFactory.h"
#include "game/battle/monster/MonsterController.h"

BuffControllerBase* MonsterBuffs::Find(std::string_view name) const {
  for (auto& buff : m_all)
    if (!buff->ShouldBeDestroyed() && buff->Def()->name == name) return buff.Get();
  return nullptr;
}

BuffControllerBase* MonsterBuffs::FindByEffector(int effectorId) const {
  for (auto& buff : m_all)
    if (buff->EffectorId() == effectorId) return buff.Get();
  return nullptr;
}

bool MonsterBuffs::Has(int id) const {
  return std::ranges::any_of(m_all, [&](auto& buff) { return buff->Def()->ID() == id; });
}

// --- What they say ---

bool MonsterBuffs::CanMove() const {
  return std::ranges::all_of(m_all, [](auto& buff) { return buff->CanMove(); });
}

bool MonsterBuffs::MoveTheMonster() const {
  return std::ranges::any_of(m_all, [](auto& buff) { return buff->OverridesMonsterMovement(); });
}

bool MonsterBuffs::LetThrough(const SkillDef& skill, const MonsterController* attacker) const {
  return std::ranges::none_of(m_all, [&](auto& buff) { return buff->ProtectsFromSkillEffect(skill, attacker); });
}

bool MonsterBuffs::LetThrough(const BuffDef& def, const MonsterController* attacker) const {
  return std::ranges::none_of(m_all, [&](auto& buff) { return buff->ProtectsFromBuffEffect(def, attacker); });
}

float MonsterBuffs::Speed(float (BuffControllerBase::*modifier)() const) const {
  constexpr float least = 0.1f;  // so that whatever the monster does comes to an end
  float speed = 1;
  for (auto& buff : m_all) speed += (buff.Get()->*modifier)();
  return std::max(speed, least);
}

// --- Time ---

void MonsterBuffs::Update(float seconds) {
  bool areInForce = m_monster.CurrentBattle()->IsFighting() && m_monster.IsOnField(), isServers = m_monster.IsServers();
  for (size_t i = 0; i < m_all.size(); i++) {
    BuffControllerBase& buff = *m_all[i];
    if (areInForce) isServers ? buff.UpdateOnServer(seconds) : buff.UpdateOnClient(seconds);
    if (isServers && areInForce && buff.SteppedInLastUpdate()) {
      m_monster.ToAll(&MonsterController::RpcBuffDebuffStep, buff.Def()->ID(), buff.EffectorId());
      m_monster.BuffStepEvent(buff);
    }
    if (!buff.ShouldBeRestarted()) continue;  // a buff also restarts when the fight is over
    if (isServers) m_monster.ToAll(&MonsterController::RpcBuffDebuffRestarted, buff.Def()->ID(), buff.EffectorId());
    buff.DoRestart();
    m_monster.BuffRestartedEvent(buff);
  }
}

void MonsterBuffs::EndAll() {
  for (auto* buffs : {&m_all, &m_removed})
    for (auto& buff : *buffs) buff->End();
}

// --- On the server ---

BuffControllerBase* MonsterBuffs::Add(const IBattleEffector& source, int buffId, int creationParam) {
  std::shared_ptr<const BuffDef> def = m_monster.CurrentBattle()->tables().BuffDefs.Share(buffId);
  MonsterController* caster = source.OwnerMonster();
  if (!def.get() || !caster || m_monster.CurHP() <= 0) return nullptr;
  bool isProtected = !LetThrough(*def, caster) || std::ranges::any_of(m_all, [&](auto& buff) {
    return buff->ProtectsFromBuffBeingAddedOrRefreshed(*def, source);
  });
  if (isProtected) return nullptr;
  if (BuffControllerBase* present = Find(def->name)) {
    present->Restart();
    return present;
  }
  Owned<BuffControllerBase> buff = CreateBuffController(def->controllerScript);
  if (!buff) return nullptr;
  buff->Initialize(m_monster, *caster, def, creationParam);
  BuffControllerBase& added = *m_all.emplace_back(std::move(buff));
  added.OnCreate();
  ByteWriter record;
  WriteOne(record, added);
  m_monster.ToAll(&MonsterController::RpcBuffDebuffAdded, record.Take());
  m_monster.HearBuffAdded(added);
  for (size_t i = 0; i < m_all.size(); i++)
    if (m_all[i].Get() != &added) m_all[i]->OnBuffAdded(*def);
  return &added;
}

void MonsterBuffs::Remove(int id) {
  for (size_t i = 0; i < m_all.size(); i++)
    if (m_all[i]->Def()->ID() == id) m_all[i]->Stop();
}

void MonsterBuffs::EndWithChange() {
  for (size_t i = 0; i < m_all.size(); i++) {
    m_all[i]->OnMonsterIsChanging();
    if (m_all[i]->Def()->removableWithChange) m_all[i]->Stop();
  }
  RemoveEnded();
}

void MonsterBuffs::RemoveEnded() {
  for (size_t i = 0; i < m_all.size();) {
    if (!m_all[i]->ShouldBeDestroyed()) {
      i++;
      continue;
    }
    BuffControllerBase& ended = *m_removed.emplace_back(std::move(m_all[i]));
    m_all.erase(m_all.begin() + ptrdiff_t(i));
    m_monster.ToAll(&MonsterController::RpcBuffDebuffEnded, ended.Def()->ID(), ended.EffectorId());
    m_monster.HearBuffEnded(ended);
    Tell(&BuffControllerBase::OnBuffEnded, *ended.Def());
  }
}

// --- On their way ---

Bytes MonsterBuffs::Write() const {
  ByteWriter all;
  all.Write(int(m_all.size()));
  for (auto& buff : m_all) WriteOne(all, *buff);
  return all.Take();
}

void MonsterBuffs::WriteOne(ByteWriter& writer, const BuffControllerBase& buff) {
  writer.Write(buff.Def()->ID(), buff.OwnerNetId(), buff.EffectorId(), buff.CreationParam, buff.LifeTimeRemaining(),
               buff.BuffLevel);
  buff.SerializeCustomData(writer);
}

void MonsterBuffs::Read(const Bytes& all) {
  ByteReader reader(all);
  int count = reader.Read<int>();
  for (int i = 0; i < count && ReadOne(reader); i++) continue;
}

bool MonsterBuffs::ReadOne(ByteReader& reader) {
  int id = reader.Read<int>();
  auto casterId = reader.Read<uint32_t>();
  int effectorId = reader.Read<int>(), creationParam = reader.Read<int>();
  auto lifetime = reader.Read<float>();
  int level = reader.Read<int>();
  std::shared_ptr<const BuffDef> def = m_monster.CurrentBattle()->tables().BuffDefs.Share(id);
  MonsterController* caster = m_monster.CurrentBattle()->FindMonster(casterId);
  Owned<BuffControllerBase> buff = def.get() ? CreateBuffController(def->controllerScript) : Owned<BuffControllerBase>();
  if (!buff || !caster || !caster->HasData()) {
    LogError("Buff {} of monster {} can't be read", id, casterId);
    return false;
  }
  buff->Initialize(m_monster, *caster, def, effectorId, lifetime, level, creationParam);
  buff->DeserializeCustomData(reader);
  BuffControllerBase& added = *m_all.emplace_back(std::move(buff));
  added.OnCreate();
  m_monster.HearBuffAdded(added);
  return true;
}

void MonsterBuffs::End(int effectorId) {
  auto ended = std::ranges::find_if(m_all, [&](auto& buff) { return buff->EffectorId() == effectorId; });
  if (ended == m_all.end()) return;
  BuffControllerBase& buff = **ended;
  buff.Stop();
  m_removed.push_back(std::move(*ended));
  m_all.erase(ended);
  m_monster.HearBuffEnded(buff);
}
