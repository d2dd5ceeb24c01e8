#pragma once
#include <optional>
#include <string>

#include "engine/base/Task.h"

/// Says whether a name is free, and takes it.
class IPlayerNames {
 public:
  static constexpr size_t shortest = 2;  // in UTF-16 units, wherever a name is asked for
  virtual ~IPlayerNames() = default;
  /// None when nobody could be asked.
  virtual Task<std::optional<bool>> IsFree(std::string name) = 0;
  /// False when the server refuses; the old name stays then.
  virtual Task<bool> Take(std::string name) = 0;
  /// The same for a flat avatar.
  virtual Task<bool> TakeAvatar(int avatar) = 0;
};
