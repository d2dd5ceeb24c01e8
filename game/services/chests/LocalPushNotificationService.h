#pragma once
#include <vector>

#include "game/base/Injector.h"
#include "game/contracts/ILocalNotifications.h"
#include "game/contracts/IPushNotificationService.h"
#include "game/data/UserData.h"

/// Keeps a list of all notifications. At each start it changes the device's notifications so that they are the same.
class LocalPushNotificationService : public Owner, public IPushNotificationService {
 public:
  using Interfaces = Implements<IPushNotificationService>;
  void Initialize();

  void AddChestNotification(std::string chestId, DateTime date) override;
  void CancelChestNotification(const std::string& chestId) override;
  void AddAdChestNotification(DateTime date) override { AddOnce(adChest, date); }
  void AddEggNotification(DateTime date) override { AddOnce(egg, date); }
  void AddDailyChestNotification(DateTime date) override { AddOnce(dailyChest, date); }
  void AddSeasonEndNotification(DateTime date) override { AddOnce(seasonEnd, date); }
  void CancelAdChestNotification() override { CancelChestNotification(adChest); }
  void CancelEggNotification() override { CancelChestNotification(egg); }
  void CancelDailyChestNotification() override { CancelChestNotification(dailyChest); }
  void CancelSeasonEndNotification() override { CancelChestNotification(seasonEnd); }

  struct PendingNotificationData {
    std::string NotificationId;  // the id that the device has given
    std::string ChestId;         // the chest's item, or one of the kinds below
    DateTime DueDate;
    NotificationContent Content;
    DESCRIBE(PendingNotificationData, Nothing, FIELDS(NotificationId, ChestId, DueDate, Content))
  };

 private:
  static constexpr const char* adChest = "AdChest";
  static constexpr const char* egg = "Egg";
  static constexpr const char* dailyChest = "DailyChest";
  static constexpr const char* seasonEnd = "SeasonEnd";

  static bool IsKind(std::string_view id) { return id == adChest || id == egg || id == dailyChest || id == seasonEnd; }
  void CancelForeignChests();
  void AddOnce(const char* kind, DateTime date);
  void Add(std::string chestId, const std::string& textKey, DateTime date);
  Task<> Synchronize();
  bool IsInSync(const std::vector<PendingNotification>& device) const;
  void Save() const;

  std::vector<PendingNotificationData> m_pending;
  Ref<ILocalNotifications> m_notifications;
  Ref<UserData> m_userData;
  DESCRIBE(LocalPushNotificationService, Nothing, INJECTED(m_notifications, m_userData))
};
