#include "game/services/device/FakeLocalNotifications.h"

#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/device/Prefs.h"

namespace {
constexpr const char* pendingKey = "DeviceNotifications";
bool IsDue(const PendingNotification& notification) { return notification.date <= Clock().Now(); }
}  // namespace

FakeLocalNotifications::FakeLocalNotifications() {
  if (std::string text = Prefs().GetText(pendingKey); !text.empty())
    if (Findings wrong = ReadJson(text, m_pending); !wrong.Empty()) LogWarning("The kept notifications: {}", wrong.Text());
  std::erase_if(m_pending, IsDue);
  ShowWhenDue().Forget();
}

std::string FakeLocalNotifications::Schedule(DateTime date, NotificationContent content) {
  std::string id = std::to_string(Random().Bits());
  m_pending.push_back({id, std::move(content), date});
  Save();
  return id;
}

void FakeLocalNotifications::Cancel(const std::string& id) {
  std::erase_if(m_pending, [&](auto& notification) { return notification.id == id; });
  Save();
}

void FakeLocalNotifications::CancelAll() {
  m_pending.clear();
  Save();
}

Task<std::vector<PendingNotification>> FakeLocalNotifications::GetPending() {
  co_await NextFrame();
  co_return m_pending;
}

void FakeLocalNotifications::Save() const { Prefs().Set(pendingKey, WriteJson(m_pending).Text()); }

bool FakeLocalNotifications::IsOneDue() const { return std::ranges::any_of(m_pending, IsDue); }

Task<> FakeLocalNotifications::ShowWhenDue() {
  while (true) {
    co_await Until([this] { return IsOneDue(); });
    for (const PendingNotification& notification : m_pending)
      if (IsDue(notification)) LogInfo("Notification: {} - {}", notification.content.title, notification.content.body);
    std::erase_if(m_pending, IsDue);
    Save();
  }
}
