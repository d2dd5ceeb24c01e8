#pragma once
#include <memory>

#include "engine/base/Math.h"
#include "engine/base/Task.h"

struct ChestData;
struct OpenChestProcessedResult;
struct OpenChestReply;
struct OpenChestResult;

/// The player's chests. The backend decides; what it says is in the player's data when a task is done, after a refusal, too.
/// Effects of what a chest held start at that place in the world.
class IOpenChestService {
 public:
  virtual ~IOpenChestService() = default;

  virtual Task<OpenChestReply> StartUnlockingChestAsync(std::shared_ptr<const ChestData> chest) = 0;
  /// For gems, before its time is up.
  virtual Task<OpenChestReply> AccelerateLockedChest(std::shared_ptr<const ChestData> chest, Vec3 position) = 0;
  virtual Task<OpenChestReply> OpenUnlockedChest(std::shared_ptr<const ChestData> chest, Vec3 position) = 0;
  /// Adds what the backend has granted, and queues the effects.
  virtual OpenChestProcessedResult ProcessChestContents(const OpenChestResult& contents, Vec3 position) = 0;
};
