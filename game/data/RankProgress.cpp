#include "game/data/RankProgress.h"

RankProgress::RankProgress(int fame) : rank(GetVisualRankFromFame(fame)) {
  for (auto [first, reached] : VisualRankDefs) {
    if (reached <= rank) from = first;
    if (reached > rank && !next) next = first;
  }
  if (next) share = float(fame - from) / float(*next - from);
}
