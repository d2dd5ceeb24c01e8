#pragma once
#include "engine/base/Math.h"
#include "engine/base/Task.h"

/// Gives the player what is free. Each gift is only given once, even if the backend's answer is lost.
class IGiftService {
 public:
  virtual ~IGiftService() = default;
  /// Gives the player one of the first monsters. `index` is its place among those to choose from. False if the player has no
  /// monster afterwards.
  virtual Task<bool> TakeStarter(int index) = 0;
  /// Gives the player all daily chests that are due. False if there are none, or if the backend doesn't answer: just ask again
  /// later.
  virtual Task<bool> TakeDailyChests() = 0;
  /// Gives the gems that were promised for an e-mail address. They fly from `place` to their counter.
  virtual Task<bool> TakeAddressGems(Vec3 place) = 0;
};
