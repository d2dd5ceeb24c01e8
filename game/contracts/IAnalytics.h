#pragma once
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/Task.h"

/// What a phone's platform offers to count what happens in a game. It remembers by itself who doesn't want that.
class IAnalytics {
 public:
  virtual ~IAnalytics() = default;
  /// Once for each login. Records that come before belong to nobody yet.
  virtual Task<> Initialize(std::string userId, std::string environment) = 0;
  /// What the player would have to agree to here, by name. Fails when that can't be found out.
  virtual Task<std::vector<std::string>> CheckForRequiredConsents() = 0;
  /// For what is recorded from now on.
  virtual void SetUserId(std::string id) = 0;
  /// A custom event, a transaction, an advertisement that was seen, or where the player came from.
  virtual void Record(std::string_view name, Json values) = 0;
  /// For good, on this device.
  virtual void OptOut() = 0;
};
