#pragma once
#include "engine/base/Json.h"
#include "game/contracts/AnalyticsEvents.h"

/// A service that finds out which advertisement has brought a player, and what the player did afterwards.
class IAttribution {
 public:
  virtual ~IAttribution() = default;
  /// Starts the service. `appToken` is a secret, so nothing of this may be logged.
  virtual void Start(std::string appToken) = 0;
  /// `token` is the name that the service has given to the event. It is a secret.
  virtual void Track(std::string_view event, std::string token, Json values) = 0;
  virtual void TrackAdRevenue(float amount, std::string currency) = 0;
  /// Ends all tracking on this device. This can't be undone.
  virtual void OptOut() = 0;
  Signal<const AttributionEventArgs&> changed;
};
