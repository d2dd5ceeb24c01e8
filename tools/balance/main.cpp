// Lets the game's own players fight each other at many times real speed, and says whether battles are as they should be.
//   balance [battles] [seed]       ends with 1 when an aim doesn't hold
#include <fmt/core.h>
#include <set>

#include "engine/base/Log.h"
#include "game/battle/RoomInterestManagement.h"
#include "game/battle/classes.h"
#include "game/battle/monster/MonsterController.h"
#include "game/data/GameDataLookups.h"
#include "game/data/TestGameData.h"
#include "localworld/battles/BattleRoom.h"

namespace {
struct Wins {
  int won = 0, fought = 0;
  float Share() const { return fought ? float(won) / float(fought) : 0; }
  /// How far the share may be off by chance.
  float Error() const { return fought ? 0.5f / std::sqrt(float(fought)) : 1; }
};

/// What many battles have shown.
struct Report {
  std::vector<float> lengths;  // seconds
  int knockOuts = 0;           // battles that ended by them
  int leadChanges = 0;
  std::set<int> used;          // skills
  std::map<int, Wins> skills;  // by skill: the battles in which a side used it while nobody was ahead
  std::map<std::string, Wins> races;
};

struct Arena {
  World world;
  NetServer net{world};
  Arena() {
    net.interest = &world.Create("Interest")->Add<RoomInterestManagement>();
    net.Start(MakeMemoryTransport(), 0);
  }

  BattleResult Fight(Combatant first, Combatant second, uint64_t seed, Report& report) {
    BattleRoom room(net, {std::move(first), std::move(second)}, seed);
    std::array<std::set<int>, 2> used;
    for (size_t side : {0, 1}) {
      MonsterController& monster = *room.player(side).Monster();
      monster.SkillExecutedEvent.Connect(world, [&, side] {
        int skill = monster.Data().GetSkillIDForSlot(monster.CurrentSkillIndex());  // the slot's own, also where it holds a copy
        report.used.insert(skill);
        // Who is ahead uses more of its skills: that says nothing about them.
        if (room.KnockOutsOf(0) == room.KnockOutsOf(1)) used[side].insert(skill);
      });
    }
    int lead = 0;
    while (!room.battle().CurrentBattleResult()) {
      room.Update(BattleRoom::tick);
      int now = room.KnockOutsOf(0) - room.KnockOutsOf(1);
      if (now * lead < 0) report.leadChanges++;
      if (now != 0) lead = now;
    }
    BattleResult result = *room.battle().CurrentBattleResult();
    report.lengths.push_back(room.battle().TimeFought());
    report.knockOuts += room.battle().TimeFought() < float(BattleRoom::battleSeconds);
    for (size_t side : {0, 1})
      for (int skill : used[side]) {
        report.skills[skill].fought++;
        report.skills[skill].won += Battle::IsWinner(int(side), result);
      }
    world.Frame(0.01);  // the memory of what is gone
    return result;
  }
};

int s_missed = 0;
void Aim(bool holds, const std::string& what) {
  fmt::print("{} {}\n", holds ? "yes" : "NO ", what);
  s_missed += !holds;
}

void Battles(Arena& arena, int count, uint64_t seed) {
  Report report;
  for (int i = 0; i < count; i++) {
    Random random(seed + uint64_t(i));
    std::vector<int> levels(5, random.Whole(1, 10));
    Combatant first = MakeBot(levels, random), second = MakeBot(levels, random);
    arena.Fight(std::move(first), std::move(second), seed + uint64_t(i), report);
  }
  std::ranges::sort(report.lengths);
  auto at = [&](double share) { return report.lengths[size_t(share * double(report.lengths.size() - 1))]; };
  fmt::print("{} battles: {:.0f} to {:.0f} s, half of them up to {:.0f}; the lead changed {:.1f} times\n", count, at(0.05),
             at(0.95), at(0.5), float(report.leadChanges) / float(count));
  auto fitting = std::ranges::count_if(report.lengths, [](float length) { return length >= 60 && length <= 180.1f; });
  Aim(float(fitting) >= 0.9f * float(count), fmt::format("nine of ten take 60 to 180 s: {} of {}", fitting, count));
  Aim(float(report.knockOuts) >= 0.8f * float(count),
      fmt::format("eight of ten end by knock-outs: {} of {}", report.knockOuts, count));
  for (auto& [id, wins] : report.skills)
    if (wins.fought >= 100 && wins.Share() - wins.Error() > 0.6f)
      Aim(false,
          fmt::format("skill {} {} wins {:.0f} % of {}", id, Tables().SkillDefs[id]->name, 100 * wins.Share(), wins.fought));
  if (count >= 1000)
    for (const MonsterSkillDef& learned : Tables().MonsterSkillDefs)
      if (!report.used.contains(learned.SkillId)) Aim(false, fmt::format("{} is never used", learned.SkillName));
}

/// One against one, at equal level.
BattleResult Duel(Arena& arena, const MonsterDef& one, const MonsterDef& other, Random& random, Report& report) {
  Combatant first = MakeBot({}, random), second = MakeBot({}, random);
  first.team.SetMonster(0, BotsMonster(one, 5, random));
  second.team.SetMonster(0, BotsMonster(other, 5, random));
  return arena.Fight(std::move(first), std::move(second), random.Bits(), report);
}

/// Among races that have evolved equally often.
void Duels(Arena& arena, int rounds, uint64_t seed) {
  Report report;
  std::map<int, std::vector<const MonsterDef*>> stages;
  for (const MonsterDef& race : Tables().MonsterDefs) stages[GetAmountOfPreevosFromMonster(race.monsterRaceID)].push_back(&race);
  for (int round = 0; round < rounds; round++) {
    Random random(seed + uint64_t(round));
    for (auto& [stage, races] : stages)
      for (const MonsterDef* race : races) {
        const MonsterDef* other = races[size_t(random.Whole(0, int(races.size()) - 1))];
        if (other == race) continue;
        BattleResult result = Duel(arena, *race, *other, random, report);
        if (result == BattleResult::Draw) continue;
        for (auto [fighter, side] : {std::pair(race, 0), std::pair(other, 1)}) {
          report.races[fighter->name].fought++;
          report.races[fighter->name].won += Battle::IsWinner(side, result);
        }
      }
  }
  for (auto& [name, wins] : report.races)
    if (wins.fought >= 50 && (wins.Share() > 0.6f || wins.Share() < 0.4f))
      Aim(false, fmt::format("{} wins {:.0f} % of {} duels", name, 100 * wins.Share(), wins.fought));
}

/// Against what it was before.
void Evolutions(Arena& arena, int rounds, uint64_t seed) {
  Report report;
  Random random(seed);
  for (const MonsterEvolutionDef& evolution : Tables().MonsterEvolutionDefs) {
    const MonsterDef &younger = *Tables().MonsterDefs[evolution.monsterRaceID],
                     &later = *Tables().MonsterDefs[evolution.evoMonsterRaceID];
    int balance = 0;
    for (int round = 0; round < rounds; round++) {
      BattleResult result = Duel(arena, later, younger, random, report);
      balance += Battle::IsWinner(0, result) - Battle::IsWinner(1, result);
    }
    if (balance <= 0) Aim(false, fmt::format("{} doesn't beat {}: {} of {} duels", later.name, younger.name, balance, rounds));
  }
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
  Arena arena;
  Battles(arena, count, seed);
  if (count >= 1000) {
    Duels(arena, count / 10, seed);
    Evolutions(arena, count / 10, seed);
  }
  Aim(complaints == 0, fmt::format("{} warnings", complaints));
  return s_missed ? 1 : 0;
}
