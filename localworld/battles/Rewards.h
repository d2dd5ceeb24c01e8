#pragma once
#include "localworld/backend/LocalBackend.h"
#include "localworld/battles/BattleRoom.h"

/// How a battle ended for one of its players.
struct Outcome {
  bool won = false, lost = false;
  int knockOuts = 0;
  int fame = 0, othersFame = 0;
  bool againstBot = false;
};

/// What a battle brings one of its players, beside a chest. Nothing is written yet.
struct Verdict {
  bool won = false, lost = false;
  int fameChange = 0;
  BattleRewardData reward;
};
Verdict VerdictFor(const Outcome& outcome);
/// Hands it to the player, with a chest for who has won and has room for it. Save the player afterwards.
BattleRewardData Pay(LocalBackend& backend, LocalPlayer* player, Verdict verdict);

/// Both, written into the player's account at once. Friends fight for nothing.
BattleRewardData GiveReward(LocalBackend& backend, const BattleRoom& room, size_t playerNumber, bool isFriendly);
