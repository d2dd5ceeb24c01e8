#pragma once
#include <cmath>
#include <string_view>
#include <vector>

#include "localworld/battles/Bot.h"

struct Wins {
  float won = 0, fought = 0;
  void Add(float result) {
    won += result;
    fought++;
  }
  void Add(const Wins& others) {
    won += others.won;
    fought += others.fought;
  }
  float Share() const { return fought > 0 ? won / fought : 0; }
  /// How far the share may be off by chance.
  float Error() const { return fought > 0 ? 0.5f / std::sqrt(fought) : 1; }
};

/// Somebody who plays whole battles by one idea.
struct Plan {
  std::string_view name;
  Owned<Mind> (*make)(Player& player, Random& random);
  bool attacks = true;  // whatever happens; who doesn't is beaten by all, which says nothing of them
};
/// Those that ask for no look at the opponent.
const std::vector<Plan>& SimplePlans();
/// The game's own player of that grade.
Plan BotOf(int grade);
/// A good player; the same one who doesn't look at the opponent; one of the middle grade who never changes the monster; and
/// somebody who presses what is there.
extern const Plan reader, blindOne, stayer, child;

/// How the first fares against the second, both with like teams. Nobody watches, which makes it a hundred times faster than a
/// test's battle.
Wins Compare(const Plan& first, const Plan& second, int battles, uint64_t seed);
/// How a team of middling players fares with heavy attacks against the same one with light ones in their place.
Wins CompareHeavyWithLight(int battles, uint64_t seed);
