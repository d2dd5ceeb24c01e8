// Lets the game's own players fight each other, and others of one idea, at many times real speed, and says whether battles are as
// they should be. A client watches those of the game's own.
//   balance [battles] [seed]       ends with 1 when an aim doesn't hold
//   balance SKILL [seed]           tells the first battle from that seed on in which somebody uses that skill
#include <fmt/core.h>
#include <set>

#include "engine/base/Log.h"
#include "game/battle/KnownSkills.h"
#include "localworld/battles/BattleFixture.h"
#include "localworld/battles/BattleStory.h"
#include "tools/balance/Plans.h"

namespace {
/// The first use of a skill by one side in a battle.
struct Use {
  int skill;
  float lead;  // by how many monsters' health that side was ahead when the cast began
  bool won;    // whether that side won the battle
};

/// The results of many battles.
struct Report {
  std::vector<float> lengths;  // seconds
  int knockOuts = 0;           // battles that ended with a knock-out
  int leadChanges = 0;
  std::vector<Use> uses;
  std::vector<std::string> faults;
};

/// The health of a whole team. A monster with half of its hit points counts as 0.5.
float HealthOf(const BattleRoom& room, size_t side) {
  float health = 0;
  for (auto& monster : room.player(side).MonsterTeam().monsters)
    if (monster) health += float(monster->curHP) / float(std::max(1, monster->maxHP));
  return health;
}

/// Writes down what one side does in a battle.
class Scribe : public Owner {
 public:
  Scribe(const BattleRoom& room, size_t side) {
    MonsterController& monster = *room.player(side).Monster();
    monster.OnStateChangedEvent.Connect(this, [this, &room, side](StateTags state, MonsterController&) {
      if (state == StateTags::CAST) m_lead = HealthOf(room, side) - HealthOf(room, 1 - side);
    });
    monster.SkillExecutedEvent.Connect(this, [this, &monster] {
      int skill = monster.Data().GetSkillIDForSlot(monster.CurrentSkillIndex());  // the slot's own one, even if it holds a copy
      m_leads.try_emplace(skill, m_lead);
    });
  }
  void Tell(bool won, std::vector<Use>& uses) const {
    for (auto& [skill, lead] : m_leads) uses.push_back({skill, lead, won});
  }

 private:
  float m_lead = 0;              // by how much this side was ahead when the present cast began
  std::map<int, float> m_leads;  // the same for the first use of each skill, by its id
};

BattleResult Fight(Combatant first, Combatant second, uint64_t seed, Report& report) {
  BattleFixture battle(std::move(first), std::move(second), seed);
  const BattleRoom& room = *battle.room;
  Scribe scribes[] = {Scribe(room, 0), Scribe(room, 1)};
  std::string fault;
  int lead = 0;
  while (!room.battle().CurrentBattleResult()) {
    battle.Pass(BattleRoom::tick);
    if (fault.empty()) fault = battle.Fault();
    int now = room.KnockOutsOf(0) - room.KnockOutsOf(1);
    if (now * lead < 0) report.leadChanges++;
    if (now != 0) lead = now;
  }
  BattleResult result = *room.battle().CurrentBattleResult();
  report.lengths.push_back(room.battle().TimeFought());
  report.knockOuts += room.battle().TimeFought() < float(BattleRoom::battleSeconds);
  for (int side : {0, 1})
    if (result != BattleResult::Draw) scribes[side].Tell(Battle::IsWinner(side, result), report.uses);
  battle.Pass(1.2f);
  fault += battle.Difference();
  if (!fault.empty()) report.faults.push_back(fmt::format("battle {}: {}", seed, fault));
  return result;
}

int s_missed = 0;
void Aim(bool holds, const std::string& what) {
  fmt::print("{} {}\n", holds ? "yes" : "NO ", what);
  s_missed += !holds;
}
void AimForNoFaults(const Report& report) {
  for (const std::string& fault : report.faults) Aim(false, fault);
}

/// Whoever is ahead uses more skills and wins more often. So a skill is compared with all sides that had the same lead: 50 %
/// means that using it changes nothing.
std::map<int, Wins> HowSkillsDecide(const std::vector<Use>& uses) {
  auto place = [](float lead) { return int(std::round(2 * lead)); };
  std::map<int, Wins> usual, skills;
  for (const Use& use : uses) usual[place(use.lead)].Add(use.won);
  for (const Use& use : uses) skills[use.skill].Add(0.5f + float(use.won) - usual[place(use.lead)].Share());
  return skills;
}

/// A share, and whether it is as it should be.
struct Judgement {
  float share;
  bool holds;
  std::string told;
};

/// Prints all that are wrong, and the most extreme ones of the others.
void Tell(std::vector<Judgement> all) {
  std::ranges::sort(all, std::greater(), &Judgement::share);
  for (size_t i = 0; i < all.size(); i++)
    if (!all[i].holds)
      Aim(false, all[i].told);
    else if (i < 3 || i + 3 >= all.size())
      fmt::print("    {}\n", all[i].told);
}

/// A bot of the middle grade.
Combatant Somebody(const std::vector<int>& levels, Random& random) {
  Combatant somebody = MakeBot(levels, random);
  while (Bot::GradeForFame(int(somebody.info.playerFame)) < Bot::middle) somebody.info.playerFame += 100;
  return somebody;
}

/// Whether somebody uses a skill that is too rare for random teams.
bool IsUsed(const MonsterSkillDef& learned, uint64_t seed) {
  Report report;
  int slot = Tables().SkillDefs[learned.SkillId]->isTurbo ? 3 : 1;
  for (uint64_t duel = 0; duel < 50 && !std::ranges::count(report.uses, learned.SkillId, &Use::skill); duel++) {
    Random random(seed + duel);
    Combatant first = Somebody({10}, random), second = Somebody({10}, random);
    first.team.SetMonster(0, BotsMonster(*Tables().MonsterDefs[learned.MonsterRaceID], 10, random));
    first.team.monsters[0]->SetSkill(slot, learned.SkillId);
    Fight(std::move(first), std::move(second), seed + duel, report);
  }
  return std::ranges::count(report.uses, learned.SkillId, &Use::skill) > 0;
}

void JudgeSkills(const Report& report, bool all, uint64_t seed) {
  std::map<int, Wins> skills = HowSkillsDecide(report.uses);
  std::vector<Judgement> judged;
  for (auto& [id, wins] : skills)
    if (wins.fought >= 100)
      judged.push_back(
          {wins.Share(), wins.Share() - wins.Error() <= 0.6f,
           fmt::format("skill {} {} decides {:.0f} % of {}", id, Tables().SkillDefs[id]->name, 100 * wins.Share(), wins.fought)});
  Tell(std::move(judged));
  if (all)
    for (const MonsterSkillDef& learned : Tables().MonsterSkillDefs)
      if (!skills.contains(learned.SkillId) &&
          Tables().SkillDefs[learned.SkillId]->mpCost < 8 &&  // needs all energy: hardly ever possible
          !IsUsed(learned, seed))
        Aim(false, fmt::format("{} is never used", learned.SkillName));
}

/// Checks that better players win more often.
void Players(int battles, uint64_t seed) {
  auto aim = [](const Wins& wins, bool atLeast, float share, const std::string& what) {
    bool holds = atLeast ? wins.Share() + wins.Error() >= share : wins.Share() - wins.Error() <= share;
    Aim(holds, fmt::format("{} wins {:.0f} %, at {} {:.0f}", what, 100 * wins.Share(), atLeast ? "least" : "most", 100 * share));
  };
  Plan middle = BotOf(Bot::middle);
  std::vector<Plan> field{middle, reader};
  std::ranges::copy_if(SimplePlans(), std::back_inserter(field), &Plan::attacks);
  for (const Plan& plan : SimplePlans()) {
    aim(Compare(plan, middle, battles, seed), false, 0.55f, fmt::format("{} against the middle grade", plan.name));
    Wins all;
    for (const Plan& other : field)
      if (other.name != plan.name) all.Add(Compare(plan, other, battles / int(field.size()) + 1, seed));
    aim(all, false, 0.55f, fmt::format("{} against the mixed field", plan.name));
  }
  aim(Compare(hammer, middle, battles, seed), false, 0.55f, hammer.name + " against the middle grade");
  aim(Compare(stayer, middle, battles, seed), false, 0.55f, "never changing, else like the middle grade,");
  aim(Compare(reader, blindOne, battles, seed), true, 0.65f, "who answers what is cast, against the same without,");
  aim(Compare(child, BotOf(0), battles, seed), true, 0.65f, "a child against the lowest grade");
  for (float grade = 1; grade < Bot::grades; grade++)
    aim(Compare(BotOf(grade), BotOf(grade - 1), battles, seed), true, 0.65f,
        fmt::format("grade {} against the one below", grade));
  Wins best = Compare(BotOf(Bot::grades - 1), BotOf(Bot::grades - 1), battles, seed);
  Aim(best.byTime / best.fought - best.Error() <= 0.5f,
      fmt::format("two of the best grade end {:.0f} % by time, at most 50", 100 * best.byTime / best.fought));
  for (int fame = 100; fame < 2300; fame += 200)
    aim(Compare(BotOf(Bot::GradeForFame(fame + 100)), BotOf(Bot::GradeForFame(fame)), battles, seed), false, 0.8f,
        fmt::format("who has {} fame against who has {}", fame + 100, fame));
  auto aimForEven = [&](const AttackKind& one, const AttackKind& other, const char* what) {
    Wins wins = Compare(one, other, battles, seed);
    Aim(std::abs(wins.Share() - 0.5f) - wins.Error() <= 0.1f,
        fmt::format("{} wins {:.0f} %, 40 to 60", what, 100 * wins.Share()));
  };
  aimForEven(heavy, light, "who wears heavy attacks in place of light ones");
  aimForEven(runners, shots, "who wears runners' blows in place of shots");
}

/// Two random teams of the same level. The same seed gives the same teams.
std::pair<Combatant, Combatant> Teams(uint64_t seed) {
  Random random(seed);
  std::vector<int> levels(5, random.Whole(1, 10));
  Combatant first = Somebody(levels, random), second = Somebody(levels, random);
  return {std::move(first), std::move(second)};
}

void TellBattleWith(const std::string& skill, uint64_t seed) {
  std::string story;
  auto isUsed = [&] {
    return story.find(" uses " + skill + "\n") != story.npos || story.find(" uses " + skill + ": ") != story.npos;
  };
  for (; !isUsed(); seed++) {
    story = fmt::format("seed {}\n", seed);
    auto [first, second] = Teams(seed);
    BattleFixture battle(std::move(first), std::move(second), seed);
    BattleStory teller(*battle.room, [&](const std::string& line) { story += line + "\n"; });
    while (!battle.room->battle().CurrentBattleResult()) battle.Pass(1);
  }
  fmt::print("{}", story);
}

void Battles(int count, uint64_t seed) {
  Report report;
  for (int i = 0; i < count; i++) {
    auto [first, second] = Teams(seed + uint64_t(i));
    Fight(std::move(first), std::move(second), seed + uint64_t(i), report);
  }
  std::ranges::sort(report.lengths);
  auto at = [&](double share) { return report.lengths[size_t(share * double(report.lengths.size() - 1))]; };
  fmt::print("{} battles: {:.0f} to {:.0f} s, half of them up to {:.0f}; the lead changed {:.1f} times\n", count, at(0.05),
             at(0.95), at(0.5), float(report.leadChanges) / float(count));
  auto fitting = std::ranges::count_if(report.lengths, [](float length) { return length >= 60 && length <= 180.1f; });
  Aim(float(fitting) >= 0.9f * float(count), fmt::format("nine of ten take 60 to 180 s: {} of {}", fitting, count));
  Aim(float(report.knockOuts) >= 0.8f * float(count),
      fmt::format("eight of ten end by knock-outs: {} of {}", report.knockOuts, count));
  AimForNoFaults(report);
  JudgeSkills(report, count >= 1000, seed);
}

/// Checks duels at low, middle and high levels.
void Duels(int duels, uint64_t seed) {
  for (auto [lowest, highest] : {std::pair(1, 3), std::pair(4, 6), std::pair(7, 10)}) {
    std::vector<Judgement> judged;
    for (auto& [name, wins] : CompareRaces(lowest, highest, duels, seed))
      judged.push_back({wins.Share(), std::abs(wins.Share() - 0.5f) - wins.Error() <= 0.1f,
                        fmt::format("{} wins {:.0f} % of {} duels at levels {} to {}", name, 100 * wins.Share(), wins.fought,
                                    lowest, highest)});
    Tell(std::move(judged));
  }
}

/// Checks that evolving is no loss that a player feels, even before the monster learns anything new.
void Evolutions(int duels, uint64_t seed) {
  std::vector<Judgement> judged;
  for (const MonsterEvolutionDef& evolution : Tables().MonsterEvolutionDefs) {
    Wins wins = CompareForms(evolution, duels, seed);
    judged.push_back({wins.Share(), wins.Share() + wins.Error() >= 0.45f,
                      fmt::format("{} beats {} in {:.0f} % of {} duels", Tables().MonsterDefs[evolution.evoMonsterRaceID]->name,
                                  Tables().MonsterDefs[evolution.monsterRaceID]->name, 100 * wins.Share(), duels)});
  }
  Tell(std::move(judged));
}
}  // namespace

int main(int argc, char** argv) {
  int count = argc > 1 ? ParseNumber<int>(argv[1]).value_or(1000) : 1000;
  uint64_t seed = argc > 2 ? ParseNumber<uint64_t>(argv[2]).value_or(1) : 1;
  int complaints = 0;
  AddLogSink([&](const LogLine& line) { complaints += line.level >= LogLevel::Warning; });
  SetMinLogLevel(LogLevel::Warning);
  TestGameData data;
  RegisterBattleClasses();
  if (argc > 1 && !ParseNumber<int>(argv[1])) {
    if (!FindSkillDef(Tables(), argv[1])) return fmt::print("there is no skill {}\n", argv[1]), 2;
    return TellBattleWith(argv[1], seed), 0;
  }
  Battles(count, seed);
  Players(count, seed);
  if (count >= 1000) {
    Duels(10 * count, seed);
    Evolutions(10 * count, seed);
  }
  Aim(complaints == 0, fmt::format("{} warnings", complaints));
  return s_missed ? 1 : 0;
}
