#pragma once
#include <memory>

#include "engine/base/Dates.h"
#include "engine/base/Math.h"
#include "engine/base/Task.h"

enum class RewardedAdResultCode { Skipped = 0, Completed = 1, RewardError = 2 };

struct RewardedAdResult {
  ::RewardedAdResultCode RewardedAdResultCode = ::RewardedAdResultCode::RewardError;
  std::shared_ptr<const struct OpenChestProcessedResult> OpenChestProcessedResult;  // null unless the result is Completed
};

/// Chests that players can open after they have watched an advertisement. New ones are added with time, up to a limit.
class IRewardedAdService {
 public:
  virtual ~IRewardedAdService() = default;

  /// Asks the backend for the chests, and prepares the advertisements. Call this once in each run.
  virtual Task<> Initialize() = 0;
  /// Waits until Initialize() has ended. False if there are no such chests.
  virtual Task<bool> InitializationTask() const = 0;
  /// Loads an advertisement if none is ready. Call this now and then.
  virtual void LoadRewardedAd() = 0;
  /// Shows an advertisement, and then opens a chest. The effects of the rewards start at `position` in the world.
  virtual Task<RewardedAdResult> OpenAdChest(Vec3 position) = 0;
  virtual uint32_t GetAvailableAdChestsCount() = 0;
  /// Has no meaning, and may be negative, while there are as many chests as allowed.
  virtual TimeSpan GetTimeLeftToGetAnotherChest() const = 0;
};
