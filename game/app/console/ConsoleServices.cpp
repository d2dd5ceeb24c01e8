// The console's commands for the device's services and for the backend.
#include "engine/base/Log.h"
#include "game/app/console/ConsoleCommands.h"
#include "game/base/DataKeys.h"
#include "game/connectivity/RegionalLatencyUtility.h"
#include "game/data/BackendResults.h"

void ConsoleCommands::ScheduleNotification(int minutes) {
  NotificationContent content{"Test", "A test notification.", "notification.category.chest", "ko_icon_notification"};
  std::string id = m_notifications->Schedule(Clock().LocalNow() + TimeSpan::Minutes(minutes), std::move(content));
  LogInfo("Scheduled notification with id: {}", id);
}

Task<> ConsoleCommands::LogNotifications() {
  std::vector<PendingNotification> pending = co_await m_notifications->GetPending();
  for (const PendingNotification& notification : pending) {
    LogInfo("Notification request ID: {}", notification.id);
    LogInfo("Notification title: {}", notification.content.title);
    LogInfo("Notification body: {}", notification.content.body);
    LogInfo("Notification status: {}", notification.date.DeviceText("jms"));
  }
}

void ConsoleCommands::ShowTestAd() {
  m_ads->Load();
  if (!m_ads->IsReady()) return;
  auto tell = [this](const char* how, const std::string& placement) {
    m_ads->Completed.Disconnect(this);
    m_ads->Skipped.Disconnect(this);
    LogInfo("{}{}", how, placement);
  };
  m_ads->Completed.Connect(this, [=](const std::string&, const std::string& placement) { tell("Ad Finished: ", placement); });
  m_ads->Skipped.Connect(this, [=](const std::string&, const std::string& placement) { tell("Ad Skipped: ", placement); });
  m_ads->Show();
}

Task<> ConsoleCommands::AskForPlayer() {
  GetPlayerCombinedInfoRequestParams parts;
  parts.GetTitleData = parts.GetUserAccountInfo = parts.GetUserData = parts.GetUserInventory = parts.GetUserVirtualCurrency =
      true;
  parts.TitleDataKeys = {"Manifest"};
  parts.UserDataKeys = {PlayfabKeys::TEAMS, PlayfabKeys::SELECTED_TEAM};
  OnlineAnswer<GetPlayerCombinedInfoResultData> answer =
      co_await m_onlineService->GetPlayerCombinedInfo(m_onlineService->PlayerInfo().PlayerId, std::move(parts));
  if (!answer)
    LogError("CombiReq Failed");
  else
    LogInfo("CombiReq Success {}", answer.result.PlayerId);
}

Task<> ConsoleCommands::LogLeaderboard() {
  OnlineAnswer<IOnlineService::Leaderboard> answer = co_await m_onlineService->GetLeaderboard(FAME_KEY, 0, 5);
  for (const LeaderboardEntry& entry : answer.result)
    LogInfo("#{}[{}] - Fame: {}", entry.Position, entry.DisplayName, entry.StatValue);
}

Task<> ConsoleCommands::AskForAdReward() {
  OnlineAnswer<Json> answer = co_await m_onlineService->ExecuteScript("GetAdReward", {});
  if (!answer) {
    LogError("Error executing GetAdReward cloudScript");
    co_return;
  }
  LogInfo("{}", answer.result.Text());
  OpenChestResult::TryParse(answer.result);  // logs what is wrong with the answer
}

Task<> ConsoleCommands::LogLatency() {
  RegionalLatency latencies = co_await RegionalLatencyUtility::GetRegionalLatency();
  auto best = std::ranges::min_element(latencies, {}, [](auto& entry) { return entry.second; });
  if (best == latencies.end()) throw std::runtime_error("no region has answered");
  LogInfo("Regional latencies measured successfully! Min latency for regionCode {}, with latency of {} ms", best->first,
          best->second);
}
