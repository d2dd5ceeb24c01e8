#include "localworld/battles/BattleRoom.h"

#include "engine/base/Log.h"
#include "engine/objects/TemplateData.h"
#include "game/base/GameConfig.h"
#include "game/battle/monster/MonsterController.h"
#include "game/data/GameDataManager.h"

namespace {
using States = Battle::States;
constexpr double introSeconds = 2, firstEntry = 1.5, closingSeconds = 2, longestFarewell = 60;
constexpr float longestAbsence = 75;
constexpr float mercy = 0.45f;  // a beginner with less than this share of health is spared
constexpr float patience = 10;  // seconds for which a beginner may do nothing

template <class T> T& Spawn(NetServer& net, const char* address) {
  return dynamic_cast<T&>(*net.Spawn(Assets().Now<TemplateData>(address)));
}
}  // namespace

BattleRoom::BattleRoom(NetServer& net, std::array<Combatant, 2> combatants, uint64_t seed) : m_net(net) {
  GameConfig::TOTAL_CHANGE_TIME = changeSeconds;  // clients get the same value from the title, in Values.json
  m_battle = &Spawn<Battle>(net, "Prefabs/Battle");
  m_battle->StartOnServer(battleSeconds, seed);
  for (size_t i = 0; i < 2; i++) MakeSide(std::move(combatants[i]), int(i));
  m_battle->GoToState(States::PREBATTLE);
}

BattleRoom::~BattleRoom() {
  for (Side& side : m_sides) {
    if (side.monster) m_net.Despawn(*side.monster);
    if (side.player) m_net.Despawn(*side.player);
  }
  if (m_battle) m_net.Despawn(*m_battle);
}

void BattleRoom::MakeSide(Combatant combatant, int number) {
  Side& side = m_sides[size_t(number)];
  side.monster = &Spawn<MonsterController>(m_net, "Prefabs/Monster");
  side.player = &Spawn<Player>(m_net, "Prefabs/Player");
  bool isBot = combatant.info.isBot;
  side.monster->StartOnServer(*m_battle, *side.player, number, number);
  side.player->StartOnServer(*m_battle, *side.monster, std::move(combatant.info), std::move(combatant.team), number);
  m_battle->AddOnServer(*side.player, *side.monster);
  side.monster->ServerSetMonsterData(side.player->MonsterTeam().GetMonster(0));
  if (isBot) side.mind = Make<Bot>(*side.player, m_battle->random, Bot::Grade(Bot::GradeForFame(side.player->PlayerFame)));
}

// --- Guests ---

bool BattleRoom::Join(NetConnection& client, const std::string& playerId) {
  auto side = std::ranges::find_if(m_sides, [&](Side& one) { return !one.mind && one.player->PlayerId() == playerId; });
  if (side == m_sides.end()) return false;
  Admit(client, &*side);
  return true;
}

void BattleRoom::Admit(NetConnection& client, Side* own) {
  for (NetObject* object : std::initializer_list<NetObject*>{m_battle.Get(), m_sides[0].monster.Get(), m_sides[1].monster.Get(),
                                                             m_sides[0].player.Get(), m_sides[1].player.Get()})
    m_net.Show(*object, client);
  if (own) m_net.SetOwner(*own->player, &client);
  m_battle->audience.push_back(&client);
  m_battle->Introduce(client);
  if (own) own->absentFor = 0;
}

void BattleRoom::Leave(NetConnection& client) {
  std::erase_if(m_battle->audience, [&](auto& guest) { return !guest || guest == &client; });
  for (Side& side : m_sides)
    if (side.player->owner() == &client) {
      side.player->CmdRest(false);
      m_net.SetOwner(*side.player, nullptr);
    }
}

bool BattleRoom::IsOver() const {
  if (m_battle->CurrentState() != States::AFTERMATCH) return false;
  bool isAnybodyLeft = std::ranges::any_of(m_battle->audience, [](auto& client) { return bool(client); });
  return !isAnybodyLeft || m_battle->TimeInCurrentState() > longestFarewell;
}

// --- Time ---

bool BattleRoom::Rests() const {
  return kind != Kind::Match &&
         std::ranges::any_of(m_sides, [](const Side& side) { return side.player->owner() && side.player->WantsRest(); });
}

/// A bot waits for a player whose connection is broken, but only when both monsters are idle and nothing flies. So nobody gains
/// energy or time by breaking it.
bool BattleRoom::IsWaitedFor(size_t number) const {
  const Side &away = m_sides[number], &waiting = m_sides[1 - number];
  auto isDone = [](const Side& side) { return side.monster->CurrentStateTag() == StateTags::IDLE; };
  return m_battle->IsFighting() && waiting.mind && !away.IsThere() && isDone(away) && isDone(waiting) &&
         m_battle->Projectiles().empty() && away.player->CurrentState() == Player::States::ALIVE;
}

void BattleRoom::Update(float seconds) {
  if (Rests()) return;
  for (m_rest += seconds; m_rest >= tick && !Rests(); m_rest -= tick)
    if (IsWaitedFor(0) || IsWaitedFor(1))
      CountAbsence();
    else
      Tick();
}

/// In lessons the guide doesn't attack first. She spares monsters that are weak, and those that come or go, and players who are
/// still looking for what to do. In the test only the last monster is spared.
bool BattleRoom::IsSpared(const Side& beginner) const {
  if (kind == Kind::Match || beginner.player->IsBot() || (kind == Kind::Test && beginner.player->mMonstersAlive > 1))
    return false;
  if (kind == Kind::Lesson && !beginner.hasActed) return true;
  StateTags state = beginner.monster->CurrentStateTag();
  bool isComing = state == StateTags::SPAWN || state == StateTags::CHANGE || state == StateTags::RETREAT;
  if (isComing || beginner.player->AwaitsBlow()) return isComing;
  return beginner.monster->HPShare() < mercy || beginner.idleFor > patience;
}

void BattleRoom::CountIdleness() {
  for (Side& side : m_sides) {
    bool isIdle = side.monster->CurrentStateTag() == StateTags::IDLE;
    side.idleFor = isIdle ? side.idleFor + tick : 0;
    side.hasActed |= !isIdle && side.monster->CurrentStateTag() != StateTags::SPAWN;
  }
}

void BattleRoom::Tick() {
  for (size_t i : {0, 1})
    if (m_sides[i].mind && m_sides[1 - i].IsThere() && !IsSpared(m_sides[1 - i])) m_sides[i].mind->Tick(tick);
  m_battle->Tick(tick);
  StepClock();
  if (!m_battle->IsFighting()) return;
  CountAbsence();
  CountIdleness();
  if (std::optional<BattleResult> result = Judge()) Finish(*result);
}

void BattleRoom::StepClock() {
  double time = m_battle->TimeInCurrentState();
  switch (*m_battle->CurrentState()) {
    case States::PREBATTLE:
      if (time >= introSeconds) m_battle->GoToState(States::WAITING_PLAYERS);
      break;
    case States::WAITING_PLAYERS: {
      bool allThere = m_sides[0].IsThere() && m_sides[1].IsThere();
      if (allThere || time >= Battle::WaitingPlayersTimeout) m_battle->GoToState(States::COUNTDOWN);
      break;
    }
    case States::COUNTDOWN:
      if (time >= Battle::TIME_IN_COUNTDOWN - firstEntry)
        for (Side& side : m_sides)
          if (side.monster->CurrentStateTag() == StateTags::INIT) side.monster->GoToState(StateTags::SPAWN);
      if (time >= Battle::TIME_IN_COUNTDOWN) m_battle->GoToState(States::INBATTLE);
      break;
    case States::INBATTLE:
      if (kind == Kind::Match && m_battle->SecondsUntilLate() <= 0) m_battle->damageFactor = lateDamageFactor;
      break;
    case States::POSTBATTLE:
      if (time >= closingSeconds) m_battle->GoToState(States::AFTERMATCH);
      break;
    default: break;
  }
}

void BattleRoom::CountAbsence() {
  constexpr float hiccup = 2;  // seconds; a shorter absence isn't shown
  for (Side& side : m_sides) {
    side.absentFor = side.IsThere() ? 0 : side.absentFor + tick;
    bool isAwaited = side.absentFor > hiccup && side.absentFor <= longestAbsence;
    side.player->mSecondsAwaited = isAwaited ? int(longestAbsence - side.absentFor) : -1;
    if (side.absentFor > longestAbsence) side.player->SetState(Player::States::DISCONNECTED);
  }
}

// --- The verdict ---

std::optional<BattleResult> BattleRoom::Judge() const {
  auto alive = [&](size_t side) { return m_battle->GetNumberOfAliveMonstersInTeam(int(side)); };
  if (alive(0) == 0 || alive(1) == 0)
    return alive(0) == alive(1) ? BattleResult::Draw : alive(0) > 0 ? BattleResult::Team_0_Won : BattleResult::Team_1_Won;
  if (m_battle->IsInfiniteBattle || m_battle->CurrentBattleTime() < float(battleSeconds)) return {};
  if (kind != Kind::Match) return JudgeLesson();
  auto health = [&](size_t side) {  // the sum of the monsters' shares
    float sum = 0;
    for (auto& monster : player(side).MonsterTeam().monsters)
      if (monster) sum += float(monster->curHP) / float(std::max(1, monster->maxHP));
    return sum;
  };
  std::pair first(alive(0), health(0)), second(alive(1), health(1));
  return first == second ? BattleResult::Draw : first > second ? BattleResult::Team_0_Won : BattleResult::Team_1_Won;
}

/// When the time of a lesson is over, the beginner wins. One who does nothing must act first.
std::optional<BattleResult> BattleRoom::JudgeLesson() const {
  size_t beginner = player(0).IsBot() ? 1 : 0;
  if (m_sides[beginner].idleFor > patience) return {};
  return beginner == 0 ? BattleResult::Team_0_Won : BattleResult::Team_1_Won;
}

void BattleRoom::Finish(BattleResult result) {
  m_battle->SetResult(result);
  m_battle->GoToState(States::POSTBATTLE);
  LogInfo("Battle {} ends after {:.0f} s: {}", m_battle->netId(), m_battle->TimeFought(), NameOf(result));
  decided(*this);
}

int BattleRoom::KnockOutsOf(size_t number) const {
  const MonsterTeamInBattle& others = player(1 - number).MonsterTeam();
  return others.GetNumMonsters() - others.NumMonstersAlive();
}
