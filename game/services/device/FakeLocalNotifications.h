#pragma once
#include "game/base/Injector.h"
#include "game/contracts/ILocalNotifications.h"

/// Replaces a phone's notifications: keeps them between runs, as a phone does, and writes each into the log when its time comes.
/// If the program isn't running then, the notification is lost.
class FakeLocalNotifications : public Owner, public ILocalNotifications {
 public:
  using Interfaces = Implements<ILocalNotifications>;
  FakeLocalNotifications();
  bool Initialize() override { return true; }
  std::string Schedule(DateTime date, NotificationContent content) override;
  void Cancel(const std::string& id) override;
  void CancelAll() override;
  Task<std::vector<PendingNotification>> GetPending() override;

 private:
  void Save() const;
  Task<> ShowWhenDue();
  bool IsOneDue() const;

  std::vector<PendingNotification> m_pending;
};
