#pragma once
#include <string>
#include <vector>

#include "engine/base/Dates.h"
#include "engine/base/Describe.h"
#include "engine/base/Task.h"

struct NotificationContent {
  std::string title;
  std::string body;
  std::string categoryId;
  std::string smallIcon;
  DESCRIBE(NotificationContent, Nothing, FIELDS(title, body, categoryId, smallIcon))
};

/// A notification that the device hasn't shown yet.
struct PendingNotification {
  std::string id;
  NotificationContent content;
  DateTime date;  // exactly the date that was given to Schedule()
  DESCRIBE(PendingNotification, Nothing, FIELDS(id, content, date))
};

/// Notifications that the device shows at a certain time, even if the game isn't running.
class ILocalNotifications {
 public:
  virtual ~ILocalNotifications() = default;

  /// Asks for the player's permission if the device needs it. False if notifications aren't allowed. May be called again.
  virtual bool Initialize() = 0;
  /// Gives the notification's id.
  virtual std::string Schedule(DateTime date, NotificationContent content) = 0;
  virtual void Cancel(const std::string& id) = 0;
  virtual void CancelAll() = 0;
  /// Gives them in the order in which they were scheduled.
  virtual Task<std::vector<PendingNotification>> GetPending() = 0;
};
