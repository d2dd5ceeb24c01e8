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

/// One that the device will show.
struct PendingNotification {
  std::string id;
  NotificationContent content;
  DateTime date;  // exactly as it was given
  DESCRIBE(PendingNotification, Nothing, FIELDS(id, content, date))
};

/// Notifications that the device shows by itself at their time, also when the game isn't running.
class ILocalNotifications {
 public:
  virtual ~ILocalNotifications() = default;

  /// Asks for the player's consent where the device wants it. False when nothing will be shown; may be called again.
  virtual bool Initialize() = 0;
  /// Gives its id.
  virtual std::string Schedule(DateTime date, NotificationContent content) = 0;
  virtual void Cancel(const std::string& id) = 0;
  virtual void CancelAll() = 0;
  /// Answers later, in the order of scheduling.
  virtual Task<std::vector<PendingNotification>> GetPending() = 0;
};
