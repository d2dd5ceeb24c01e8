#pragma once
#include "game/contracts/ILocalNotifications.h"

/// In place of a phone's notifications: remembers them over runs, as a phone does, and writes each into the log when its
/// time comes. Those whose time came while nothing ran are gone.
class FakeLocalNotifications : public Owner, public ILocalNotifications {
 public:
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
