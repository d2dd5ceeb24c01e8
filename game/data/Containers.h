#pragma once
// Chests and eggs. They must be unlocked before they can be opened. Players wait for that, or pay gems. All times are those of
// the servers (see DateTimeHelper), so screens convert them to local time.
#include <memory>
#include <string>

#include "engine/base/Dates.h"
#include "engine/base/Json.h"
#include "game/records/tables/RewardDefs.h"

enum class ContainerState { None, Empty, Locked, Unlocking, Unlocked, Disabled };
ENUM(ContainerState, None, Empty, Locked, Unlocking, Unlocked, Disabled)

/// What chests and eggs have in common. Without an ItemInstanceId it stands for an empty slot.
struct ContainerData {
  std::string Name;                                  // the key of a text
  std::string Id;                                    // the definition's id, which is also a part of the item's id
  std::string ItemInstanceId;                        // identifies the player's item
  DateTime ObtainedTimestamp;                        // eggs hatch in the order in which they were obtained
  DateTime StartUnlockingTimestamp = DateTime::max;  // `max` until it has started

  bool HasStarted() const { return StartUnlockingTimestamp != DateTime::max; }

 protected:
  /// Is negative if the time is over, and the longest TimeSpan if it hasn't started.
  TimeSpan TimeLeft(int unlockTimeInSeconds) const;
};

/// Gives how many gems the player must pay so as not to wait. It is 1 or more. The backend computes the same.
int CalculateAcceleratePrice(TimeSpan timeLeft);

struct ChestData : ContainerData {
  int monstersToDefeat = 0;  // knock-outs that are needed for a daily chest
  ChestType Type = ChestType::Daily;
  std::shared_ptr<const ::ChestDef> ChestDef;

  ContainerState GetCurrentState() const;
  TimeSpan GetTimeLeftToGetAnotherChest() const;
  int CalculateAcceleratePrice() const;
  /// Stands for an empty slot. There is only one, so pointers to it can be compared.
  static const std::shared_ptr<const ChestData>& Null();
};

struct EggData : ContainerData {
  std::shared_ptr<const ::EggDef> EggDef;

  ContainerState GetCurrentState() const;
  TimeSpan GetTimeLeft() const;
  int CalculateAcceleratePrice() const;
  static const std::shared_ptr<const EggData>& Null();
};

/// The egg that is hatching, or that is ready to open.
struct EggUnlockingData {
  std::string ItemUID;
  bool unlocked = false;
  bool operator==(const EggUnlockingData&) const = default;
};

/// When the backend has started to unlock an item.
struct UnlockingContainerData {
  std::string containerItemInstanceId;
  DateTime startUnlockingTime = DateTime::max;
  DESCRIBE(UnlockingContainerData, Nothing, FIELDS(containerItemInstanceId, startUnlockingTime))
};
