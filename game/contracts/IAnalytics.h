#pragma once
#include <string_view>

#include "engine/base/Json.h"

/// What a phone's platform offers to count what happens in a game. It remembers by itself who doesn't want that.
class IAnalytics {
 public:
  virtual ~IAnalytics() = default;
  virtual void SetUserId(std::string id) = 0;
  /// A custom event, a transaction, an advertisement that was seen, or where the player came from.
  virtual void Record(std::string_view name, Json values) = 0;
  /// For good, on this device.
  virtual void OptOut() = 0;
};
