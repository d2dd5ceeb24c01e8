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
  /// By how much the share may be wrong by chance. Only one of 400 is further off, so that the seed doesn't decide what is said.
  float Error() const { return fought > 0 ? 1.5f / std::sqrt(fought) : 1; }
};

/// Attacks that are alike.
struct AttackKind {
  bool (*fits)(const SkillDef& skill);
  int slot;  // the slot that gets the attack
};

/// Somebody who plays whole battles by one simple idea.
struct Plan {
  std::string name;
  std::function<Owned<Mind>(Player& player, Random& random)> make;
  bool attacks = true;  // false for a plan that may never attack; everybody wins against it, which says nothing about them
  const AttackKind* wears = nullptr;  // the attack that all its monsters have
};
/// Plans that don't look at what the opponent does.
const std::vector<Plan>& SimplePlans();
/// A bot of this grade. It may be between two grades.
Plan BotOf(float grade);
/// A good player; the same without looking at the opponent; a bot of the middle grade that never changes its monster; somebody
/// who uses any skill; and somebody who taps a runner's blow all the time.
extern const Plan reader, blindOne, stayer, child, hammer;

/// How often the first plan wins against the second, with equal teams. There are no clients, which makes it a hundred times
/// faster than a test's battle.
Wins Compare(const Plan& first, const Plan& second, int battles, uint64_t seed);
/// How often a team with one kind of attack wins against the same team with another kind. Half of the battles are played by good
/// players.
Wins Compare(const AttackKind& first, const AttackKind& second, int battles, uint64_t seed);
extern const AttackKind heavy, light, runners, shots;
/// How often single monsters of these levels win against each other, by race.
std::map<std::string, Wins> CompareRaces(int lowest, int highest, int duels, uint64_t seed);
/// How often monsters that have just evolved win against what they were. They keep their skills and attributes.
Wins CompareForms(const MonsterEvolutionDef& evolution, int duels, uint64_t seed);
