#pragma once
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/Task.h"

/// A phone's service that counts what happens in the game. It remembers by itself which players have refused that.
class IAnalytics {
 public:
  virtual ~IAnalytics() = default;
  /// Call this once after each login. What is recorded before it belongs to no player.
  virtual Task<> Initialize(std::string userId, std::string environment) = 0;
  /// The names of what players must agree to in this country. Throws if that can't be found out.
  virtual Task<std::vector<std::string>> CheckForRequiredConsents() = 0;
  /// Tells to which player all later records belong.
  virtual void SetUserId(std::string id) = 0;
  /// Records an event, a purchase, an advertisement that was watched, or where the player came from.
  virtual void Record(std::string_view name, Json values) = 0;
  /// Ends all counting on this device. This can't be undone.
  virtual void OptOut() = 0;
};
