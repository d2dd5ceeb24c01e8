#pragma once
#include "localworld/backend/LocalBackend.h"
#include "localworld/battles/BattleRoom.h"

/// What a battle brings one of its players, beside a chest. Nothing is written yet.
struct Verdict {
  bool won = false, lost = false;
  int fameChange = 0;
  BattleRewardData reward;
};
Verdict VerdictFor(const BattleRoom& room, size_t playerNumber);

/// Writes it all into the player's account, at once. Friends fight for nothing.
BattleRewardData GiveReward(LocalBackend& backend, const BattleRoom& room, size_t playerNumber, bool isFriendly);
