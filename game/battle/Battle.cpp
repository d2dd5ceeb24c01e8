#include "game/battle/Battle.h"

#include "game/battle/BattleEvents.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"
#include "game/data/GameDataManager.h"

void Battle::OnCreate() {
  syncInterval = 0.5f;
  m_tables = GameDataManager::Instance().tables();
}

void Battle::OnClientStart() { BattleEvents().ClientOnBattleSpawned(); }

// --- What the server says ---

void Battle::RpcInitializeClient(int battleDuration, States state, double timeEnteredInState) {
  if (std::exchange(clientInitialized, true)) return;
  object->SetActive(true);
  m_BattleDuration = battleDuration;
  for (NetObject* spawned : AllBeside()) {
    if (auto* monster = dynamic_cast<MonsterController*>(spawned)) m_Monsters.push_back(monster);
    if (auto* player = dynamic_cast<Player*>(spawned)) m_Players.push_back(player);
  }
  currentState = state;
  m_timeInCurrentState = timeEnteredInState;
  m_allMonstersReady = true;
  BattleEvents().ClientOnAllMonstersReady();
}

void Battle::RpcOnStateChanged(States newState) {
  m_timeInCurrentState = 0;
  currentState = newState;
  StateChangedEvent(newState);
}

// --- Who is in it ---

bool Battle::IsWinner(int teamNumber, std::optional<BattleResult> result) {
  return (result == BattleResult::Team_0_Won && teamNumber == 0) || (result == BattleResult::Team_1_Won && teamNumber == 1);
}

std::vector<MonsterController*> Battle::GetEnemies(const MonsterController& monster) const {
  std::vector<MonsterController*> enemies;
  for (const Ref<Player>& player : m_Players)
    if (player && player->Monster() && player->Monster()->TeamNumber() != monster.TeamNumber())
      enemies.push_back(player->Monster());
  return enemies;
}

std::vector<MonsterController*> Battle::GetAllies(const MonsterController& monster) const {
  std::vector<MonsterController*> allies;
  for (const Ref<Player>& player : m_Players)
    if (player && player->Monster() && player->Monster()->TeamNumber() == monster.TeamNumber())
      allies.push_back(player->Monster());
  return allies;
}

MonsterController* Battle::GetFirstEnemy(const MonsterController& monster) const {
  for (const Ref<Player>& player : m_Players)
    if (player && player->Monster() && player->Monster()->TeamNumber() != monster.TeamNumber()) return player->Monster();
  return nullptr;
}

MonsterController* Battle::GetFirstAlly(const MonsterController& monster) const {
  std::vector<MonsterController*> allies = GetAllies(monster);
  return allies.empty() ? nullptr : allies.front();
}

Player* Battle::GetOpponentPlayer(const Player& player) const {
  for (const Ref<Player>& other : m_Players)
    if (other && other->TeamNumber() != player.TeamNumber()) return other.Get();
  return nullptr;
}

int Battle::GetNumberOfAliveMonstersInTeam(int teamNumber) const {
  int alive = 0;
  for (const Ref<Player>& player : m_Players)
    if (player && player->TeamNumber() == teamNumber && player->CurrentState() != Player::States::DISCONNECTED)
      alive += player->mMonstersAlive;
  return alive;
}

MonsterController* Battle::FindMonster(uint32_t netId) const { return dynamic_cast<MonsterController*>(Beside(netId)); }

// --- What flies ---

void Battle::OnUpdate(float seconds) {
  if (IsServers()) return;  // on the server its room calls Tick() instead
  m_timeInCurrentState += seconds;
  if (!isFrozen) MoveShots(seconds);
}

void Battle::MoveShots(float seconds) {
  for (size_t i = m_Projectiles.size(); i-- > 0;)
    if (i < m_Projectiles.size()) m_Projectiles[i]->OnUpdate(seconds);
}

Projectile* Battle::FindProjectile(int entityId) const {
  for (auto& projectile : m_Projectiles)
    if (projectile->EntityId() == entityId) return projectile.Get();
  return nullptr;
}

Projectile& Battle::AddProjectile(Owned<Projectile> projectile) {
  Projectile& added = *m_Projectiles.emplace_back(std::move(projectile));
  if (!IsServers()) BattleEvents().ClientOnProjectileSpawned(added);
  return added;
}

void Battle::DestroyProjectile(int entityId) {
  auto found = std::ranges::find(m_Projectiles, entityId, [](auto& projectile) { return projectile->EntityId(); });
  if (found == m_Projectiles.end()) return;
  Owned<Projectile> gone = std::move(*found);
  m_Projectiles.erase(found);
  if (!IsServers()) BattleEvents().ClientOnProjectileDestroyed(*gone);
}

// --- Standing still ---

void Battle::SetFrozen(const std::vector<MonsterController*>& excluded, bool frozen) {
  if (isFrozen == frozen) return;
  for (const Ref<MonsterController>& monster : m_Monsters) {
    if (!monster || std::ranges::count(excluded, monster.Get())) continue;
    monster->SetTimeScale(frozen ? 0 : 1);
    if (monster->OwnerPlayer()) monster->OwnerPlayer()->SetInputEnabled(!frozen);
  }
  isFrozen = frozen;
  for (const Ref<Player>& player : m_Players)
    if (player && !IsServers() && player->IsLocalPlayers()) player->Rest(frozen);
}

void Battle::FreezeBattle() { SetFrozen({}, true); }
void Battle::FreezeBattleExcluding(const std::vector<MonsterController*>& excluded) { SetFrozen(excluded, true); }
void Battle::UnfreezeBattle() { SetFrozen({}, false); }

// --- The server's side ---

void Battle::StartOnServer(int battleSeconds, uint64_t seed) {
  m_BattleDuration = battleSeconds;
  random = Random(seed);
  currentState = States::INIT;
}

void Battle::AddOnServer(Player& player, MonsterController& monster) {
  m_Players.push_back(&player);
  m_Monsters.push_back(&monster);
}

void Battle::Introduce(NetConnection& client) {
  for (const Ref<MonsterController>& monster : m_Monsters) monster->Introduce(client);
  for (const Ref<Player>& player : m_Players) player->Introduce(client);
  ToOne(client, &Battle::RpcInitializeClient, m_BattleDuration, *currentState, m_timeInCurrentState);
  for (const Ref<MonsterController>& monster : m_Monsters) monster->IntroduceState(client);
  if (m_BattleResult) ToOne(client, &Battle::RpcSetBattleResult, *m_BattleResult);
  for (auto& projectile : m_Projectiles) client.Send(ProjectileMessage{ProjectileEventType::Created, projectile->Now()});
}

void Battle::GoToState(States state) {
  RpcOnStateChanged(state);
  ToAll(&Battle::RpcOnStateChanged, state);
}

void Battle::SetResult(BattleResult result) {
  m_BattleResult = result;
  ToAll(&Battle::RpcSetBattleResult, result);
}

void Battle::StrikeWithTick(MonsterController& monster) { m_striking.push_back(&monster); }

void Battle::Tick(float seconds) {
  m_timeInCurrentState += seconds;
  if (IsFighting()) m_CurrentBattleTime = m_CurrentBattleTime + seconds;
  for (const Ref<Player>& player : m_Players) player->Tick(seconds);
  for (const Ref<MonsterController>& monster : m_Monsters) monster->Step(seconds);
  for (const Ref<MonsterController>& monster : std::exchange(m_striking, {}))
    monster->CurrentSkill()->OnAttackMoment(monster->GetCurrentTargets());
  MoveShots(seconds);
  FindContacts();
  for (const Ref<MonsterController>& monster : m_Monsters) monster->TellChanges(seconds);
}
