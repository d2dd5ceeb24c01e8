#pragma once
#include <memory>

#include "engine/base/Task.h"

struct EggData;
struct OpenEggResult;

/// The player's eggs. The backend decides; a result without `success` changed nothing, and what is known here is what it knows.
/// There always is a result.
class IOpenEggService {
 public:
  using Result = std::shared_ptr<const OpenEggResult>;
  virtual ~IOpenEggService() = default;

  virtual Task<Result> StartUnlockingEgg(std::shared_ptr<const EggData> egg) = 0;
  /// For gems, before its time is up.
  virtual Task<Result> AccelerateLockedEgg(std::shared_ptr<const EggData> egg) = 0;
  virtual Task<Result> OpenUnlockedEgg(std::shared_ptr<const EggData> egg) = 0;
};
