#pragma once
#include <cstdint>
#include <string>

#include "engine/base/Signal.h"

/// A package that shows advertisements, one at a time. Players who watch one to its end get a reward.
class IRewardedAds {
 public:
  virtual ~IRewardedAds() = default;

  virtual bool IsInitialized() const = 0;
  virtual void Initialize() = 0;
  virtual bool IsReady() const = 0;
  /// Loads an advertisement. IsReady() tells when that is done.
  virtual void Load() = 0;
  /// Shows the advertisement. Exactly one of the next two events follows, even if nothing could be shown. It never comes before
  /// this function has returned.
  virtual void Show() = 0;

  Signal<std::string, std::string> Completed;  // the advertising network, and the placement
  Signal<std::string, std::string> Skipped;
  Signal<int64_t, std::string> Paid;  // what the advertiser has paid, in millionths, and the currency's code
};
