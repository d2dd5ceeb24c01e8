#pragma once
#include "game/app/console/DebugConsole.h"
#include "game/contracts/ILocalNotifications.h"
#include "game/contracts/IOnlineService.h"
#include "game/contracts/IRewardedAds.h"

/// The commands of the console on the same object, for developers and testers. Settings that they change aren't stored.
class ConsoleCommands : public Component {
 public:
  using Required = Neighbours<DebugConsole>;

 protected:
  void OnCreate() override;

 private:
  // These control the game.
  void DebugShowRatePopup();
  void Reload();
  void EnableVsAI();
  void Connect(std::string playerId);
  void Disconnect(float timeout);
  void ShowToast(std::string text);
  void OfflineTest() {}
  void ConnectToSocial(std::string, int) {}

  // These change settings.
  void SetSocialLogs(int how);
  void ShowNetDebug(int how);
  void ShowPerf(int how);
  void ShowNetInfo(int how);
  void SetVSync(int how);
  void SetResolution(int width, int height);
  void SetQuality(int level);

  // These delete what the device has stored.
  void ClearCache();
  void ClearDataCache();
  void UnloadAssets();
  void GCollect();
  void ScheduleNotification(int minutes);
  void ViewLocalNotifications() { LogNotifications().Forget(); }
  void ShowTestAd();

  // These send requests to servers.
  void CombiReq() { AskForPlayer().Forget(); }
  void GetLeaderboard() { LogLeaderboard().Forget(); }
  void TestAdChest() { AskForAdReward().Forget(); }
  void GetRegionLatency() { LogLatency().Forget(); }

  Task<> LogNotifications();
  Task<> AskForPlayer();
  Task<> LogLeaderboard();
  Task<> AskForAdReward();
  Task<> LogLatency();
  Task<> RefreshNetInfo();

  Ref<Label> netInfo;
  Task<> m_refreshing;
  Ref<ILocalNotifications> m_notifications;
  Ref<IRewardedAds> m_ads;
  Ref<IOnlineService> m_onlineService;
  COMPONENT(ConsoleCommands, Component, FIELDS(netInfo) INJECTED(m_notifications, m_ads, m_onlineService))
};
