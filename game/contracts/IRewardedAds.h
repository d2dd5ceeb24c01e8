#pragma once
#include <cstdint>
#include <string>

#include "engine/base/Signal.h"

/// The advertising package: shows advertisements whose end earns a reward. One at a time.
class IRewardedAds {
 public:
  virtual ~IRewardedAds() = default;

  virtual bool IsInitialized() const = 0;
  virtual void Initialize() = 0;
  virtual bool IsReady() const = 0;
  /// One is ready a while later.
  virtual void Load() = 0;
  /// Ends in exactly one of the first two events, never inside the call, also when nothing could be shown.
  virtual void Show() = 0;

  Signal<std::string, std::string> Completed;  // ad network, placement
  Signal<std::string, std::string> Skipped;
  Signal<int64_t, std::string> Paid;  // what the advertiser paid: millionths, currency code
};
