#pragma once
#include <optional>
#include <string>

#include "engine/base/Task.h"
#include "game/records/social/SocialCodes.h"

/// Changes how a player is called and shown.
class IPlayerNames {
 public:
  virtual ~IPlayerNames() = default;
  /// Empty if the server doesn't answer.
  virtual Task<std::optional<bool>> IsFree(std::string name) = 0;
  /// Empty if the server doesn't answer. Only with Ok the name has changed.
  virtual Task<std::optional<DisplayNameErrorCodes>> ChangeName(std::string name) = 0;
  /// Chooses one of the simple avatars. False if the server has refused; then nothing has changed.
  virtual Task<bool> ChangeAvatar(int avatar) = 0;
};
