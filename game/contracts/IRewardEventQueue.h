#pragma once
#include <string>

#include "engine/base/Math.h"
#include "engine/base/Owner.h"

/// An effect that shows a reward. The player's data already contains the reward.
struct PlayerDataChangedEvent {
  enum class DataType {
    GOLD = 0,
    GEMS = 1,
    RAINBOW_STONES = 2,
    DAILY_KO = 3,  // knock-outs that count for the daily chest
    ARENA_LEVEL = 4
  };
  DataType type = DataType::GOLD;
  int prevValue = 0;  // the counter's value before the reward
  int changedAmount = 0;
  Vec3 position{};          // where in the world the effect starts
  bool fromBattle = false;  // if true, the effect starts at the menu's battle button instead
};

/// Plays the effects of one type of reward, and may add a line to the queue's Text.
class IRewardFxProcessor {
 public:
  virtual ~IRewardFxProcessor() = default;
  virtual void Process(const PlayerDataChangedEvent& event) = 0;
};

class IRewardQueueListener {
 public:
  virtual ~IRewardQueueListener() = default;
  virtual void OnBeforeProcessing() = 0;
  /// Gets the place where the last effect has started, or zero if there was none.
  virtual void OnAfterProcessing(Vec3 lastRewardPos) = 0;
};

/// Keeps the effects of rewards until the screen on which they were won has closed. Lives for the whole run.
class IRewardEventQueue {
 public:
  virtual ~IRewardEventQueue() = default;

  /// There is one listener at most. An empty handle removes it.
  virtual void SetRewardEventListener(Ref<IRewardQueueListener> listener) = 0;
  /// Plays all pending effects, the newest first. If there is no processor for one, it stays pending. Amounts of 0 are skipped.
  virtual void ProcessPendingPlayerDataEvents() = 0;
  virtual void PushEvent(PlayerDataChangedEvent event) = 0;
  /// How much of the player's balance still has to fly to the counter. Until then, the counter doesn't include it.
  virtual int Pending(PlayerDataChangedEvent::DataType type) const = 0;
  /// Each type has one processor. A new one replaces the old one.
  virtual void RegisterProcessor(PlayerDataChangedEvent::DataType type, Ref<IRewardFxProcessor> processor) = 0;
  virtual void UnregisterProcessor(PlayerDataChangedEvent::DataType type) = 0;

  /// A summary that processors write and the listener shows. It is cleared afterwards.
  std::string Text;
};
