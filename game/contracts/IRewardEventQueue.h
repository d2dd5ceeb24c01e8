#pragma once
#include <string>

#include "engine/base/Math.h"
#include "engine/base/Owner.h"

/// The effect of a reward whose amount the player's data already holds.
struct PlayerDataChangedEvent {
  enum class DataType {
    GOLD = 0,
    GEMS = 1,
    RAINBOW_STONES = 2,
    DAILY_KO = 3,  // knock-outs towards the daily chest
    ARENA_LEVEL = 4
  };
  DataType type = DataType::GOLD;
  int prevValue = 0;  // the counter starts there
  int changedAmount = 0;
  Vec3 position{};          // in the world, where the effect starts
  bool fromBattle = false;  // starts at the menu's way into battle instead; the queue finds the position
};

/// Plays the effect of one type, and may add a line to the queue's text.
class IRewardFxProcessor {
 public:
  virtual ~IRewardFxProcessor() = default;
  virtual void Process(const PlayerDataChangedEvent& event) = 0;
};

class IRewardQueueListener {
 public:
  virtual ~IRewardQueueListener() = default;
  virtual void OnBeforeProcessing() = 0;
  /// Where the last effect started; zero without any.
  virtual void OnAfterProcessing(Vec3 lastRewardPos) = 0;
};

/// Keeps the effects of rewards until the screen that showed them has closed. Lives for the whole run.
class IRewardEventQueue {
 public:
  virtual ~IRewardEventQueue() = default;

  /// One at a time; none takes it away.
  virtual void SetRewardEventListener(Ref<IRewardQueueListener> listener) = 0;
  /// Plays all that is pending, the newest first; amounts of 0 play nothing. What has no processor waits for one.
  virtual void ProcessPendingPlayerDataEvents() = 0;
  virtual void PushEvent(PlayerDataChangedEvent event) = 0;
  /// So much that the player has already is still to be shown: counters leave it out until it flies to them.
  virtual int Pending(PlayerDataChangedEvent::DataType type) const = 0;
  /// One for each type; a new one replaces the old.
  virtual void RegisterProcessor(PlayerDataChangedEvent::DataType type, Ref<IRewardFxProcessor> processor) = 0;
  virtual void UnregisterProcessor(PlayerDataChangedEvent::DataType type) = 0;

  /// The summary that processors write and the listener shows; empty after each run.
  std::string Text;
};
