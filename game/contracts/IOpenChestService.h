#pragma once
#include <memory>

#include "engine/base/Math.h"
#include "engine/base/Task.h"

struct ChestData;
struct OpenChestProcessedResult;
struct OpenChestReply;
struct OpenChestResult;

/// Opens the player's chests. The backend decides what happens. When a task ends, the player's data is up to date, even if the
/// backend has refused. `position` is the place in the world where the effects of the rewards start.
class IOpenChestService {
 public:
  virtual ~IOpenChestService() = default;

  virtual Task<OpenChestReply> StartUnlockingChestAsync(std::shared_ptr<const ChestData> chest) = 0;
  /// Pays gems so that the chest needn't wait.
  virtual Task<OpenChestReply> AccelerateLockedChest(std::shared_ptr<const ChestData> chest, Vec3 position) = 0;
  virtual Task<OpenChestReply> OpenUnlockedChest(std::shared_ptr<const ChestData> chest, Vec3 position) = 0;
  /// Adds the contents to the player's data, and prepares the effects.
  virtual OpenChestProcessedResult ProcessChestContents(const OpenChestResult& contents, Vec3 position) = 0;
};
