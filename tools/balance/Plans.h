#pragma once
#include <cmath>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "localworld/battles/Bot.h"

struct Wins {
  float won = 0, fought = 0;
  float byTime = 0;  // of battles between plans: how many the clock has ended
  void Add(float result) {
    won += result;
    fought++;
  }
  void Add(const Wins& others) {
    won += others.won;
    fought += others.fought;
    byTime += others.byTime;
  }
  float Share() const { return fought > 0 ? won / fought : 0; }
  /// How far the share may be off by chance.
  float Error() const { return fought > 0 ? 0.5f / std::sqrt(fought) : 1; }
};

/// Somebody who plays whole battles by one idea.
struct Plan {
  std::string name;
  std::function<Owned<Mind>(Player& player, Random& random)> make;
  bool attacks = true;  // whatever happens; who doesn't is beaten by all, which says nothing of them
};
/// Those that ask for no look at the opponent.
const std::vector<Plan>& SimplePlans();
/// The game's own player of that grade, also between two of them.
Plan BotOf(float grade);
/// A good player; the same one who doesn't look at the opponent; one of the middle grade who never changes the monster; and
/// somebody who presses what is there.
extern const Plan reader, blindOne, stayer, child;

/// How the first fares against the second, both with like teams. Nobody watches, which makes it a hundred times faster than a
/// test's battle.
Wins Compare(const Plan& first, const Plan& second, int battles, uint64_t seed);
/// How a team fares with one kind of attack against the same one with another kind in its place, half of the time played well.
struct AttackKind {
  bool (*fits)(const SkillDef& skill);
  int slot;  // in which it is worn
};
extern const AttackKind heavy, light, runners, shots;
Wins Compare(const AttackKind& first, const AttackKind& second, int battles, uint64_t seed);
/// How single monsters of those levels fare against each other, by race.
std::map<std::string, Wins> CompareRaces(int lowest, int highest, int duels, uint64_t seed);
