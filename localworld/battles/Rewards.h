#pragma once
#include "localworld/backend/LocalBackend.h"
#include "localworld/battles/BattleRoom.h"

/// How a battle has ended for one of its players.
struct Outcome {
  bool won = false, lost = false;
  int knockOuts = 0;
  int fame = 0, othersFame = 0;
  bool againstBot = false;
};

/// What a player gets for a battle, except for a chest. Nothing has been stored yet.
struct Verdict {
  bool won = false, lost = false;
  int fameChange = 0;
  BattleRewardData reward;
};
Verdict VerdictFor(const Outcome& outcome);
/// Gives it to the player. A winner who has room for a chest gets one, too. The caller must save the player.
BattleRewardData Pay(LocalBackend& backend, LocalPlayer* player, Verdict verdict);

/// Decides what a player gets, and stores it at once. Friendly battles bring nothing.
BattleRewardData GiveReward(LocalBackend& backend, const BattleRoom& room, size_t playerNumber, bool isFriendly);
