#include "tools/balance/Plans.h"

#include "game/battle/monster/MonsterController.h"
#include "game/data/GameDataLookups.h"
#include "game/data/MonsterRepair.h"
#include "localworld/battles/BattleRoom.h"

namespace {
/// Acts as soon as it can, without any time to think.
class SimpleMind : public Mind {
 public:
  using Mind::Mind;
  void Tick(float seconds) override {
    MonsterController& own = *m_player->Monster();
    m_idleFor = own.CurrentStateTag() == StateTags::IDLE ? m_idleFor + seconds : 0;
    if (m_idleFor >= reaction) Act(own);
  }

 protected:
  static constexpr float reaction = 0.25f;
  virtual void Act(MonsterController& own) = 0;
  bool Press(int slot) { return slot >= 0 && m_player->UseSkill(slot, 1 - m_player->PlayerNumber(), 0); }
  static int SlotWith(const MonsterController& own, std::string_view tag) {
    for (int slot = 0; slot < 4; slot++)
      if (const SkillDef* skill = own.GetSkill(slot)->SkillDefinition().get(); skill && skill->HasAITag(tag)) return slot;
    return -1;
  }
  /// The cheapest or the most expensive attack. Turbos count while they are ready.
  static int AttackOf(const MonsterController& own, bool cheapest) {
    int chosen = -1, price = 0;
    for (int slot = 0; slot < 4; slot++) {
      const SkillControllerBase& skill = *own.GetSkill(slot);
      int cost = skill.ModifiableMpCost();
      bool attacks = skill.SkillDefinition() && skill.SkillDefinition()->HasAITag("attack") && cost <= own.MaxMP();
      if (!attacks || skill.CanBeUsed() == SkillAvailability::IS_TURBO_NOT_READY) continue;
      if (chosen < 0 || (cheapest ? cost < price : cost > price)) chosen = slot, price = cost;
    }
    return chosen;
  }

 private:
  float m_idleFor = 0;
};

class FirstButton : public SimpleMind {
  using SimpleMind::SimpleMind;
  void Act(MonsterController&) override { Press(0); }
};

class Masher : public SimpleMind {
  using SimpleMind::SimpleMind;
  void Act(MonsterController&) override {
    for (int slot = 0; slot < 4; slot++)
      if (Press(slot)) return;
  }
};

template <bool cheapest> class OneAttack : public SimpleMind {
  using SimpleMind::SimpleMind;
  void Act(MonsterController& own) override { Press(AttackOf(own, cheapest)); }
};

class OnlyDodges : public SimpleMind {
  using SimpleMind::SimpleMind;
  void Act(MonsterController& own) override { Press(SlotWith(own, "defend")); }
};

/// Dodges whenever it can, even if the opponent does nothing, and attacks in between.
class Jumpy : public SimpleMind {
  using SimpleMind::SimpleMind;
  void Act(MonsterController& own) override {
    if (!Press(SlotWith(own, "defend"))) Press(AttackOf(own, true));
  }
};

/// Attacks until it is ahead, and then only dodges.
class Sitter : public SimpleMind {
 public:
  using SimpleMind::SimpleMind;

 protected:
  static float Strength(const Player& player) {
    float sum = 0;
    for (auto& monster : player.MonsterTeam().monsters)
      if (monster && monster->curHP > 0) sum += 10 + float(monster->curHP) / float(monster->maxHP);
    return sum;
  }
  bool IsAhead(const MonsterController& own) const {
    return Strength(*m_player) > Strength(*own.CurrentBattle()->GetOpponentPlayer(*m_player)) + 0.05f;
  }
  void Act(MonsterController& own) override { Press(IsAhead(own) ? SlotWith(own, "defend") : AttackOf(own, true)); }
};

/// The same, but it changes its monster whenever the opponent begins something.
class Runaway : public Sitter {
  using Sitter::Sitter;
  void Act(MonsterController& own) override {
    if (!IsAhead(own)) return void(Press(AttackOf(own, true)));
    const MonsterController& enemy = *own.CurrentBattle()->GetFirstEnemy(own);
    bool isSeen = enemy.CurrentStateTag() == StateTags::CAST && enemy.TimeInCurrentState() >= reaction;
    if (int next = m_player->GetFirstMonsterAliveInBench(); isSeen && next > 0) m_player->BeginChange(next);
  }
};

/// Taps the first button all the time, without looking.
class Hammer : public Mind {
  using Mind::Mind;
  void Tick(float) override { m_player->UseSkill(0, 1 - m_player->PlayerNumber(), 0); }
};

template <class T> Owned<Mind> New(Player& player, Random&) { return Make<T>(player); }

/// Uses any skill as soon as it has found one.
Owned<Mind> NewChild(Player& player, Random& random) { return Make<Bot>(player, random, BotGrade{0.8f, 2, 0, 0.6f, 1, 0}); }

Owned<Mind> NewStayer(Player& player, Random& random) {
  BotGrade grade = Bot::Grade(Bot::middle);
  grade.escapes = 0;
  return Make<Bot>(player, random, grade);
}

Owned<Mind> NewBlindOne(Player& player, Random& random) {
  BotGrade grade = Bot::Grade(Bot::middle + 1);
  grade.sees = 0;
  return Make<Bot>(player, random, grade);
}

/// Runs one battle after the other, on a server without clients.
class Ring {
 public:
  Ring() { m_server.Start(MakeMemoryTransport(), 0); }
  BattleResult Fight(std::array<Combatant, 2> teams, const std::array<Plan, 2>& plans, uint64_t seed) {
    Owned<BattleRoom> room = Make<BattleRoom>(m_server, std::move(teams), seed);
    Random random(seed);
    for (size_t side : {0, 1}) room->SetMind(side, plans[side].make(room->player(side), random));
    while (!room->battle().CurrentBattleResult()) room->Update(1);
    BattleResult result = *room->battle().CurrentBattleResult();
    byTime += room->battle().TimeFought() >= float(BattleRoom::battleSeconds);
    room.Reset();
    m_world.Frame(1);  // frees the memory of the battle
    return result;
  }
  float byTime = 0;  // how many the clock has ended

 private:
  World m_world;
  NetServer m_server{m_world};
};

float ResultOf(BattleResult result, int side) {
  return result == BattleResult::Draw ? 0.5f : Battle::IsWinner(side, result) ? 1.0f : 0.0f;
}

/// An attack of this kind that the race can have, but no turbo. −1 if there is none.
int AttackFor(const MonsterData& monster, const AttackKind& kind) {
  for (const MonsterSkillDef& learned : Tables().MonsterSkillDefs) {
    const SkillDef* skill = Tables().SkillDefs[learned.SkillId];
    bool fits = skill && skill->HasAITag("attack") && !skill->isTurbo && skill->id != monster.GetSkill(1 - kind.slot) &&
                kind.fits(*skill);
    if (fits && learned.MonsterRaceID == monster.monsterRaceID.text() && learned.MinLevel <= monster.level) return skill->id;
  }
  return -1;
}

void Wear(MonsterData& monster, const AttackKind& kind) {
  if (kind.slot == 0) monster.SetSkill(1, -1);
  monster.SetSkill(kind.slot, AttackFor(monster, kind));
}
}  // namespace

const std::vector<Plan>& SimplePlans() {
  static const std::vector<Plan> plans{{"the first button", New<FirstButton>},
                                       {"any button", New<Masher>},
                                       {"the cheapest attack", New<OneAttack<true>>},
                                       {"the heaviest attack", New<OneAttack<false>>},
                                       {"dodging and striking in turn", New<Jumpy>, false},
                                       {"only dodging", New<OnlyDodges>, false},
                                       {"dodging when ahead", New<Sitter>, false},
                                       {"leaving when ahead", New<Runaway>, false}};
  return plans;
}

Plan BotOf(float grade) {
  auto make = [grade](Player& player, Random& random) -> Owned<Mind> { return Make<Bot>(player, random, Bot::Grade(grade)); };
  return {fmt::format("grade {}", grade), make};
}

const Plan reader = BotOf(Bot::middle + 1), blindOne{"who doesn't", NewBlindOne}, stayer{"who stays", NewStayer},
           child{"a child", NewChild}, hammer{"hammering on a runner's blow", New<Hammer>, true, &runners};

const AttackKind heavy{[](auto&skill) { return skill.castTime >= 1.6f && skill.castType == CastType::Default; }, 1},
    light{[](auto&skill) { return skill.mpCost <= 2; }, 1},
    runners{[](auto&skill) { return skill.mpCost == 2 && skill.movementType == MovementType::Melee; }, 0},
    shots{[](auto&skill) { return skill.mpCost == 2 && skill.movementType == MovementType::Projectile; }, 0};

Wins Compare(const Plan& first, const Plan& second, int battles, uint64_t seed) {
  Ring ring;
  Wins wins;
  for (int i = 0; i < battles; i++) {
    Random random(seed + uint64_t(i));
    std::vector<int> levels(5, random.Whole(1, 10));
    std::array<Combatant, 2> teams{MakeBot(levels, random), MakeBot(levels, random)};
    for (size_t side : {0, 1})
      if (const AttackKind* kind = (side == 0 ? first : second).wears)
        for (auto& monster : teams[side].team.monsters) Wear(*monster, *kind);
    wins.Add(ResultOf(ring.Fight(std::move(teams), {first, second}, seed + uint64_t(i)), 0));
  }
  wins.byTime = ring.byTime;
  return wins;
}

Wins Compare(const AttackKind& first, const AttackKind& second, int battles, uint64_t seed) {
  Ring ring;
  Wins wins;
  for (int i = 0; i < battles; i++) {
    Random random(seed + uint64_t(i));
    std::array<Combatant, 2> teams{MakeBot(std::vector<int>(5, random.Whole(5, 10)), random), MakeBot({}, random)};
    for (int place = 0; place < 5; place++) {
      auto& one = teams[0].team.monsters[size_t(place)];
      auto other = std::make_shared<MonsterDataInBattle>(*one);
      Wear(*one, first);
      Wear(*other, second);
      teams[1].team.SetMonster(place, other);
    }
    Plan both = i % 2 ? BotOf(Bot::middle) : reader;
    wins.Add(ResultOf(ring.Fight(std::move(teams), {both, both}, seed + uint64_t(i)), 0));
  }
  return wins;
}

std::map<std::string, Wins> CompareRaces(int lowest, int highest, int duels, uint64_t seed) {
  Ring ring;
  std::map<std::string, Wins> races;
  for (int i = 0; i < duels; i++) {
    Random random(seed + uint64_t(i));
    std::vector<int> level{random.Whole(lowest, highest)};
    std::array<Combatant, 2> teams{MakeBot(level, random), MakeBot(level, random)};
    std::array<std::string, 2> names;
    for (size_t side : {0, 1}) names[side] = Tables().MonsterDefs[teams[side].team.monsters[0]->monsterRaceID]->name;
    BattleResult result = ring.Fight(std::move(teams), {BotOf(Bot::middle), BotOf(Bot::middle)}, seed + uint64_t(i));
    for (int side : {0, 1}) races[names[size_t(side)]].Add(ResultOf(result, side));
  }
  return races;
}

Wins CompareForms(const MonsterEvolutionDef& evolution, int duels, uint64_t seed) {
  Ring ring;
  Wins wins;
  for (int i = 0; i < duels; i++) {
    Random random(seed + uint64_t(i));
    std::array<Combatant, 2> teams{MakeBot({}, random), MakeBot({}, random)};
    auto before = BotsMonster(*Tables().MonsterDefs[evolution.monsterRaceID], evolution.evoLevel, random);
    auto after = std::make_shared<MonsterDataInBattle>(*before);
    after->monsterRaceID = evolution.evoMonsterRaceID;
    AutoAssignAttributePoints(*after);
    UpdateMonsterStats(*after);
    teams[0].team.SetMonster(0, after);
    teams[1].team.SetMonster(0, before);
    wins.Add(ResultOf(ring.Fight(std::move(teams), {BotOf(Bot::middle), BotOf(Bot::middle)}, seed + uint64_t(i)), 0));
  }
  return wins;
}
