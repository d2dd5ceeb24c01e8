#pragma once
#include "engine/base/Math.h"
#include "engine/base/Task.h"

/// What the player gets for nothing, once each, even if an answer is lost.
class IGiftService {
 public:
  virtual ~IGiftService() = default;
  /// The first monster, by its place among those to choose from. False when the player has none afterwards.
  virtual Task<bool> TakeStarter(int index) = 0;
  /// All daily chests that are due. It isn't worth a word when there are none, nor when nobody answers: ask again later.
  virtual Task<bool> TakeDailyChests() = 0;
  /// For an address. They are ready to fly from `place`, where they were promised.
  virtual Task<bool> TakeAddressGems(Vec3 place) = 0;
};
