#pragma once
// Chests and eggs: each must be unlocked before it can be opened, by waiting or for gems.
// Times are moments of the servers' clock, as DateTimeHelper knows it; a screen that shows one turns it into local time.
#include <memory>
#include <string>

#include "engine/base/Dates.h"
#include "engine/base/Json.h"
#include "game/records/tables/RewardDefs.h"

enum class ContainerState { None, Empty, Locked, Unlocking, Unlocked, Disabled };
ENUM(ContainerState, None, Empty, Locked, Unlocking, Unlocked, Disabled)

/// What chests and eggs have in common. Without an instance id it is the placeholder of an empty slot.
struct ContainerData {
  std::string Name;                                  // a text's key
  std::string Id;                                    // the definition's number, as in the item's id
  std::string ItemInstanceId;                        // which of the player's items it is
  DateTime ObtainedTimestamp;                        // eggs queue up by it
  DateTime StartUnlockingTimestamp = DateTime::max;  // max: not started

  bool HasStarted() const { return StartUnlockingTimestamp != DateTime::max; }

 protected:
  /// Below 0 once the time has run out, the longest span for one that hasn't started.
  TimeSpan TimeLeft(int unlockTimeInSeconds) const;
};

/// Gems for finishing a timer at once: at least 1, and the same that the backend charges.
int CalculateAcceleratePrice(TimeSpan timeLeft);

struct ChestData : ContainerData {
  int monstersToDefeat = 0;  // for daily chests
  ChestType Type = ChestType::Daily;
  std::shared_ptr<const ::ChestDef> ChestDef;

  ContainerState GetCurrentState() const;
  TimeSpan GetTimeLeftToGetAnotherChest() const;
  int CalculateAcceleratePrice() const;
  /// What an empty slot shows. Shared; a slot may compare with it.
  static const std::shared_ptr<const ChestData>& Null();
};

struct EggData : ContainerData {
  std::shared_ptr<const ::EggDef> EggDef;

  ContainerState GetCurrentState() const;
  TimeSpan GetTimeLeft() const;
  int CalculateAcceleratePrice() const;
  static const std::shared_ptr<const EggData>& Null();
};

/// The egg that is hatching, or ready.
struct EggUnlockingData {
  std::string ItemUID;
  bool unlocked = false;
  bool operator==(const EggUnlockingData&) const = default;
};

/// When the backend started an item's timer.
struct UnlockingContainerData {
  std::string containerItemInstanceId;
  DateTime startUnlockingTime = DateTime::max;
  DESCRIBE(UnlockingContainerData, Nothing, FIELDS(containerItemInstanceId, startUnlockingTime))
};
