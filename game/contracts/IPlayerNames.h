#pragma once
#include <optional>
#include <string>

#include "engine/base/Task.h"
#include "game/records/social/SocialCodes.h"

/// Says whether a name is free, and takes it.
class IPlayerNames {
 public:
  static constexpr size_t shortest = 2;  // in UTF-16 units, wherever a name is asked for
  virtual ~IPlayerNames() = default;
  /// None when nobody could be asked.
  virtual Task<std::optional<bool>> IsFree(std::string name) = 0;
  /// None when nobody could be asked. Whatever isn't Ok leaves the old name.
  virtual Task<std::optional<DisplayNameErrorCodes>> ChangeName(std::string name) = 0;
  /// A flat avatar. False when the server refuses; the old one stays then.
  virtual Task<bool> ChangeAvatar(int avatar) = 0;
};
