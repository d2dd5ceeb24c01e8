#pragma once
#include "game/data/GameDataLookups.h"

/// The lowest fame of a player's rank, and how far the next rank is.
struct RankProgress {
  explicit RankProgress(int fame);
  VisualRank rank;
  int from = 0;
  std::optional<int> next;  // the lowest fame of the next rank; empty for the last one
  float share = 1;          // which part of the way to the next rank is done, from 0 to 1
};
