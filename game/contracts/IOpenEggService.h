#pragma once
#include <memory>

#include "engine/base/Task.h"

struct EggData;
struct OpenEggResult;

/// The player's eggs. The backend decides; a result without `success` changed nothing, and its cause is told already.
class IOpenEggService {
 public:
  virtual ~IOpenEggService() = default;

  virtual Task<OpenEggResult> StartUnlockingEgg(std::shared_ptr<const EggData> egg) = 0;
  /// For gems, before its time is up.
  virtual Task<OpenEggResult> AccelerateLockedEgg(std::shared_ptr<const EggData> egg) = 0;
  virtual Task<OpenEggResult> OpenUnlockedEgg(std::shared_ptr<const EggData> egg) = 0;
};
