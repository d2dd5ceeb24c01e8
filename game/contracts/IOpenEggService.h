#pragma once
#include <memory>

#include "engine/base/Task.h"

struct EggData;
struct OpenEggResult;

/// Hatches the player's eggs. The backend decides what happens. If a result's `success` is false, nothing has changed, and the
/// player's data is up to date. The tasks never throw.
class IOpenEggService {
 public:
  using Result = std::shared_ptr<const OpenEggResult>;
  virtual ~IOpenEggService() = default;

  virtual Task<Result> StartUnlockingEgg(std::shared_ptr<const EggData> egg) = 0;
  /// Pays gems so that the egg needn't wait.
  virtual Task<Result> AccelerateLockedEgg(std::shared_ptr<const EggData> egg) = 0;
  virtual Task<Result> OpenUnlockedEgg(std::shared_ptr<const EggData> egg) = 0;
};
