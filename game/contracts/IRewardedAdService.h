#pragma once
#include <memory>

#include "engine/base/Dates.h"
#include "engine/base/Math.h"
#include "engine/base/Task.h"

enum class RewardedAdResultCode { Skipped = 0, Completed = 1, RewardError = 2 };

struct RewardedAdResult {
  ::RewardedAdResultCode RewardedAdResultCode = ::RewardedAdResultCode::RewardError;
  std::shared_ptr<const struct OpenChestProcessedResult> OpenChestProcessedResult;  // only with Completed
};

/// Chests that are paid for by watching an advertisement. They are added with time, up to a limit.
class IRewardedAdService {
 public:
  virtual ~IRewardedAdService() = default;

  /// Loads what the backend knows of the chests, and starts the advertisements; once a run.
  virtual Task<> Initialize() = 0;
  /// Done when the first Initialize is; false when there are no chests to be had.
  virtual Task<bool> InitializationTask() const = 0;
  /// Keeps an advertisement ready; to be called now and then.
  virtual void LoadRewardedAd() = 0;
  /// Shows an advertisement, then gives the chest's contents. Their effects start at that place in the world.
  virtual Task<RewardedAdResult> OpenAdChest(Vec3 position) = 0;
  virtual uint32_t GetAvailableAdChestsCount() = 0;
  /// May be below 0 while no further chest fits.
  virtual TimeSpan GetTimeLeftToGetAnotherChest() const = 0;
};
