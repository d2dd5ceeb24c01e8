#pragma once
#include "engine/base/Json.h"
#include "game/contracts/AnalyticsEvents.h"

/// What an attribution service's package offers: it finds out which advertisement brought a player, and what came of it.
class IAttribution {
 public:
  virtual ~IAttribution() = default;
  /// Writes nothing into the log. `appToken` is a secret.
  virtual void Start(std::string appToken) = 0;
  /// `token`, a secret, is the event's name at the service.
  virtual void Track(std::string_view event, std::string token, Json values) = 0;
  virtual void TrackAdRevenue(float amount, std::string currency) = 0;
  /// For good, on this device.
  virtual void OptOut() = 0;
  Signal<const AttributionEventArgs&> changed;
};
