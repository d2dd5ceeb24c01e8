#include "game/battle/Player.h"

#include "engine/net/NetServer.h"
#include "game/battle/Battle.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/monster/MonsterController.h"

namespace {
constexpr float pressLasts = 0.2f;  // if a skill is used too early, the server tries it again for so many seconds
int s_localPlayerTeam = -1;
}  // namespace

int Player::LocalPlayerTeam() { return s_localPlayerTeam; }

void Player::OnLocalStart() { s_localPlayerTeam = m_teamNumber; }

void Player::OnNetStop() {
  if (IsLocalPlayers()) s_localPlayerTeam = -1;
}

// --- Its team ---

int Player::GetFirstMonsterAliveInBench() const {
  for (int i = 1; i < MonsterTeamInBattle::NumOfMonsterSlots; i++)
    if (auto monster = m_MonsterTeam.GetMonster(i); monster && monster->curHP > 0) return i;
  return -1;
}

ChangeAvailability Player::CanChangeMonster(int monsterIndex) const {
  std::shared_ptr<MonsterDataInBattle> next = monsterIndex < 1 ? nullptr : m_MonsterTeam.GetMonster(monsterIndex);
  if (!next) return ChangeAvailability::NULL_MONSTER;
  if (next->curHP < 1) return ChangeAvailability::DEAD;
  if (!InputEnabled()) return ChangeAvailability::PLAYER_INPUT_DISABLED;
  if (!m_monster || m_monster->CurrentStateTag() != StateTags::IDLE) return ChangeAvailability::MONSTER_NOT_IDLE;
  for (auto& buff : m_monster->Buffs().All())
    if (!buff->CanChangeMonster(*next)) return ChangeAvailability::PREVENTED_BY_BUFF;
  return ChangeAvailability::AVAILABLE;
}

// --- What the local player does ---

void Player::DoSkill(int skillIndex, int targetIndex, bool allowWhenFrozen) {
  OnPlayerPlayerCommandReceivedClientEvent(*this, skillIndex);
  if (skillIndex < 0 || skillIndex > 3 || !InputEnabled() || !m_monster) return;
  if (m_monster->TimeScale() == 0 && !allowWhenFrozen) return;
  if (!m_monster->CanUseSkill(skillIndex)) return;
  m_monster->ClientUseSkill(skillIndex, m_monster->CastTimer());
  Command(&Player::CmdUseSkill, skillIndex, targetIndex, m_monster->CastTimer());
}

void Player::SendSkill(int skillIndex, int targetIndex, float param) {
  OnPlayerPlayerCommandReceivedClientEvent(*this, skillIndex);
  if (skillIndex < 0 || skillIndex > 3 || !m_monster || m_monster->TimeScale() == 0) return;
  if (m_monster->GetSkill(skillIndex)) Command(&Player::CmdUseSkill, skillIndex, targetIndex, param);
}

void Player::SwapMonster(int fromIndex, int toIndex) {
  OnTeamChangedClientEvent(*this, fromIndex, toIndex);
  Command(&Player::CmdSwapMonster, fromIndex, toIndex);
}

void Player::ChangeMonster(int monsterIndex) {
  Command(&Player::CmdChangeMonster, monsterIndex);
  OnMonsterChangeClientEvent(*this, monsterIndex);
}

// --- What the server tells ---

void Player::RpcClientInitialize(Bytes data) {
  m_data = FromBytes<RpcClientInitializeData>(data);
  PlayerName = m_data.playerName;
  PlayerFame = int(m_data.playerFame);
  BattleEvents().ClientOnPlayerInitialized(*this);
}

void Player::RpcSetMonsterController(uint32_t monsterControllerId, int teamNumber) {
  m_teamNumber = teamNumber;
  if (auto* monster = dynamic_cast<MonsterController*>(Beside(monsterControllerId))) m_monster = monster;
}

void Player::TargetInitTeam(Bytes team) { m_MonsterTeam = FromBytes<MonsterTeamInBattle>(team); }

void Player::TargetTeamMonstersSwapped(int fromIndex, int toIndex) {
  m_MonsterTeam.SwapMonster(fromIndex, toIndex);
  OnTeamChangedEvent(fromIndex, toIndex);
}

void Player::TargetUpdateMonsterInTeam(int index, Bytes monster) {
  m_MonsterTeam.SetMonster(index, std::make_shared<MonsterDataInBattle>(FromBytes<MonsterDataInBattle>(monster)));
  OnTeamChangedEvent(index, index);
}

void Player::TargetSwapDeadMonster(int toIndex) {
  m_MonsterTeam.SwapDeadMonster(toIndex);
  OnTeamChangedEvent(0, toIndex);
}

// --- The server's side ---

template <class... P, class... A> void Player::TellOwner(void (Player::*call)(P...), const A&... arguments) {
  if (NetConnection* client = owner()) ToOne(*client, call, arguments...);
}

void Player::StartOnServer(Battle& battle, MonsterController& monster, RpcClientInitializeData data, MonsterTeamInBattle team,
                           int number) {
  m_Battle = &battle;
  m_monster = &monster;
  m_PlayerNumber = number;
  m_teamNumber = number;
  m_MonsterTeam = std::move(team);
  m_data = std::move(data);
  m_data.totalMonstersInTeam = uint32_t(m_MonsterTeam.GetNumMonsters());
  PlayerName = m_data.playerName;
  PlayerFame = int(m_data.playerFame);
  UpdateMonstersAlive();
}

void Player::Introduce(NetConnection& client) {
  ToOne(client, &Player::RpcClientInitialize, ToBytes(m_data));
  ToOne(client, &Player::RpcSetMonsterController, m_monster->netId(), TeamNumber());
  if (owner() == &client) ToOne(client, &Player::TargetInitTeam, ToBytes(m_MonsterTeam));
}

void Player::UpdateMonstersAlive() { mMonstersAlive = m_MonsterTeam.NumMonstersAlive(); }

void Player::TellBench(int slot) {
  TellOwner(&Player::TargetUpdateMonsterInTeam, slot, ToBytes(*m_MonsterTeam.GetMonster(slot)));
}

bool Player::MayAct() const { return currentState == States::ALIVE && m_Battle->IsFighting() && m_InputEnabled; }

void Player::CmdUseSkill(int skillIndex, int targetIndex, float param) {
  if (UseSkill(skillIndex, targetIndex, param)) return;
  m_press = Press{skillIndex, targetIndex, param, pressLasts};
}

bool Player::UseSkill(int skillIndex, int targetIndex, float castTimer) {
  bool isSlot = skillIndex >= 0 && skillIndex < 4;
  return isSlot && MayAct() && m_monster->ServerUseSkill(skillIndex, targetIndex, castTimer);
}

/// A client predicts, so its command may arrive before the server's monster is ready. Then the server tries again for a while.
void Player::Tick(float seconds) {
  if (!m_press) return;
  if (UseSkill(m_press->skillIndex, m_press->targetIndex, m_press->castTimer)) return m_press.reset();
  m_press->secondsLeft -= seconds;
  if (m_press->secondsLeft > 0) return;
  m_press.reset();
  if (NetConnection* client = owner()) m_monster->TellWhatIs(*client);
}

void Player::CmdSwapMonster(int fromIndex, int toIndex) {
  auto from = m_MonsterTeam.GetMonster(fromIndex), to = m_MonsterTeam.GetMonster(toIndex);
  if (currentState != States::ALIVE || fromIndex < 1 || toIndex < 1 || !from || !to || from->curHP < 1 || to->curHP < 1) return;
  m_MonsterTeam.SwapMonster(fromIndex, toIndex);
  OnTeamChangedEvent(fromIndex, toIndex);
  TellOwner(&Player::TargetTeamMonstersSwapped, fromIndex, toIndex);
}

void Player::CmdChangeMonster(int monsterIndex) { BeginChange(monsterIndex); }

bool Player::BeginChange(int monsterIndex) {
  if (!MayAct() || CanChangeMonster(monsterIndex) != ChangeAvailability::AVAILABLE) return false;
  m_nextMonster = m_MonsterTeam.GetMonster(monsterIndex);
  m_monster->GoToState(StateTags::CHANGE);
  return true;
}

bool Player::ForceChange() {
  int next = GetFirstMonsterAliveInBench();
  bool isHeld = std::ranges::any_of(m_monster->Buffs().All(), [](auto& buff) { return buff->ProtectsFromForcedChange(); });
  if (next < 0 || isHeld) return false;
  m_nextMonster = m_MonsterTeam.GetMonster(next);
  m_monster->GoToState(StateTags::RETREAT);
  return true;
}

void Player::FinishChange() {
  int slot = m_nextMonster ? m_MonsterTeam.GetMonsterIndex(*m_nextMonster) : -1;
  m_nextMonster.reset();
  if (slot < 1) return m_monster->GoToState(StateTags::IDLE);
  TellBench(0);
  m_MonsterTeam.SwapMonster(0, slot);
  OnTeamChangedEvent(0, slot);
  TellOwner(&Player::TargetTeamMonstersSwapped, 0, slot);
  EnterField(StateTags::RETREAT);
}

bool Player::BringNext() {
  int slot = GetFirstMonsterAliveInBench();
  if (slot < 0) return false;
  TellBench(0);
  m_MonsterTeam.SwapDeadMonster(slot);
  OnTeamChangedEvent(0, slot);
  TellOwner(&Player::TargetSwapDeadMonster, slot);
  EnterField(StateTags::DEAD);
  return true;
}

void Player::EnterField(StateTags lastState) {
  mPreviousMonsterLastState = lastState;
  m_press.reset();
  m_monster->Buffs().EndWithChange();
  m_monster->ServerSetMonsterData(m_MonsterTeam.GetMonster(0));
  m_monster->GoToState(StateTags::SPAWN);
}

// --- Lessons ---

void Player::CmdRest(bool rests) {
  m_rests = rests;
  if (!rests) m_restsBeforeBlow.reset();
}

bool Player::IsRunAt(float seconds) const {
  const MonsterController* enemy = m_monster ? m_monster->CurrentBattle()->GetFirstEnemy(*m_monster) : nullptr;
  return enemy && enemy->CurrentStateTag() == StateTags::MOVE && enemy->TimeInCurrentState() >= seconds &&
         m_monster->CurrentStateTag() == StateTags::IDLE;
}

bool Player::WantsRest() const { return m_rests || (m_restsBeforeBlow && IsRunAt(*m_restsBeforeBlow)); }
