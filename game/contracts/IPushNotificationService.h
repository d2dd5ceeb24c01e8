#pragma once
#include <string>

#include "engine/base/Dates.h"

/// Tells the player that something is ready, even if the game isn't running.
class IPushNotificationService {
 public:
  virtual ~IPushNotificationService() = default;

  virtual void AddChestNotification(std::string chestId, DateTime date) = 0;
  virtual void CancelChestNotification(const std::string& chestId) = 0;

  // Only one notification of each of these kinds can be pending. Cancel it before you add one with another date.
  virtual void AddAdChestNotification(DateTime date) = 0;
  virtual void AddEggNotification(DateTime date) = 0;
  virtual void AddDailyChestNotification(DateTime date) = 0;
  virtual void AddSeasonEndNotification(DateTime date) = 0;
  virtual void CancelAdChestNotification() = 0;
  virtual void CancelEggNotification() = 0;
  virtual void CancelDailyChestNotification() = 0;
  virtual void CancelSeasonEndNotification() = 0;
};
