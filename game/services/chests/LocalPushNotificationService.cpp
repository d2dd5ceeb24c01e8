#include "game/services/chests/LocalPushNotificationService.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/device/Prefs.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MainMenuManager.h"

namespace {
constexpr const char* prefsKey = "PendingChestNotifications";
}

void LocalPushNotificationService::Initialize() {
  m_notifications->Initialize();
  if (std::string text = Prefs().GetText(prefsKey); !text.empty())
    if (Findings wrong = ReadJson(text, m_pending); !wrong.Empty()) LogWarning("The list of notifications: {}", wrong.Text());
  auto isOver = [now = Clock().Now()](const PendingNotificationData& pending) { return pending.DueDate < now; };
  if (std::erase_if(m_pending, isOver)) Save();
  Synchronize().Forget();
  MainMenuManager::OnAllPlayerDataRetrievedEvent.Connect(this, [this] { CancelForeignChests(); });
}

/// Such a chest was opened on another device, or belongs to another player of this one.
void LocalPushNotificationService::CancelForeignChests() {
  for (const PendingNotificationData& pending : std::vector(m_pending))
    if (!IsKind(pending.ChestId) && pending.ChestId != m_userData->ChestUnlocking) CancelChestNotification(pending.ChestId);
}

void LocalPushNotificationService::AddChestNotification(std::string chestId, DateTime date) {
  Add(std::move(chestId), "ChestUnlockedNotification", date);
}

void LocalPushNotificationService::AddOnce(const char* kind, DateTime date) {
  auto isPending = [&, now = Clock().Now()](const PendingNotificationData& pending) {
    return pending.ChestId == kind && pending.DueDate >= now;
  };
  if (std::ranges::none_of(m_pending, isPending)) Add(kind, std::string(kind) + "Notification", date);
}

void LocalPushNotificationService::Add(std::string chestId, const std::string& textKey, DateTime date) {
  NotificationContent content{GetLocalizedValue(textKey + "_Title"), GetLocalizedValue(textKey + "_Description"),
                              "notification.category.chest", "ko_icon_notification"};
  std::string id = m_notifications->Schedule(date, content);
  LogInfo("Scheduled notification with id: {}, for {}", id, date.DeviceText("yMMMMdjms"));
  m_pending.push_back({id, std::move(chestId), date, std::move(content)});
  Save();
}

void LocalPushNotificationService::CancelChestNotification(const std::string& chestId) {
  auto pending = std::ranges::find(m_pending, chestId, &PendingNotificationData::ChestId);
  if (pending == m_pending.end()) return;
  m_notifications->Cancel(pending->NotificationId);
  LogInfo("Canceled notification with id: {}", pending->NotificationId);
  m_pending.erase(pending);
  Save();
}

bool LocalPushNotificationService::IsInSync(const std::vector<PendingNotification>& device) const {
  auto isKnown = [&](const PendingNotification& shown) {
    auto own = std::ranges::find(m_pending, shown.id, &PendingNotificationData::NotificationId);
    return own != m_pending.end() && own->DueDate == shown.date;
  };
  return device.size() == m_pending.size() && std::ranges::all_of(device, isKnown);
}

Task<> LocalPushNotificationService::Synchronize() {
  std::vector<PendingNotification> device = co_await m_notifications->GetPending();
  if (IsInSync(device)) co_return;
  LogError("[PushNotificationService] - PendingChestNotifications is not in sync with pendingLocalNotifications! Fixing");
  m_notifications->CancelAll();
  std::erase_if(m_pending, [](const PendingNotificationData& pending) { return pending.Content.title.empty(); });
  for (PendingNotificationData& pending : m_pending)
    pending.NotificationId = m_notifications->Schedule(pending.DueDate, pending.Content);
  Save();
}

void LocalPushNotificationService::Save() const { Prefs().Set(prefsKey, WriteJson(m_pending).Text()); }
