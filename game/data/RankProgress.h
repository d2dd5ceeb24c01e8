#pragma once
#include "game/data/GameDataLookups.h"

/// A rank's first fame, and how far its owner has come towards the next one.
struct RankProgress {
  explicit RankProgress(int fame);
  VisualRank rank;
  int from = 0;
  std::optional<int> next;  // none behind the last rank
  float share = 1;          // of the way there
};
