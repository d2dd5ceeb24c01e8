#include "game/app/console/ConsoleCommands.h"

#include <malloc.h>

#include "engine/animation/Tween.h"
#include "engine/base/Log.h"
#include "engine/device/Display.h"
#include "engine/device/Prefs.h"
#include "game/app/GameManager.h"
#include "game/base/GameConfig.h"
#include "game/base/GameEvents.h"
#include "game/base/content/RemoteContent.h"
#include "game/data/MonsterHeads.h"
#include "game/data/TextureBaker.h"
#include "game/data/TitleDataCache.h"
#include "game/ui/framework/layer/Toasts.h"

void ConsoleCommands::OnCreate() {
  DebugConsole& console = *object->Get<DebugConsole>();
  auto add = [&](const char* name, auto operation) { console.AddCommand(name, *this, operation); };
  add("debugShowRatePopup", &ConsoleCommands::DebugShowRatePopup);
  add("reload", &ConsoleCommands::Reload);
  add("enableVsAI", &ConsoleCommands::EnableVsAI);
  add("social_logs", &ConsoleCommands::SetSocialLogs);
  add("CombiReq", &ConsoleCommands::CombiReq);
  add("ConnectToSocial", &ConsoleCommands::ConnectToSocial);
  add("clearCache", &ConsoleCommands::ClearCache);
  add("clearDataCache", &ConsoleCommands::ClearDataCache);
  add("GetLeaderboard", &ConsoleCommands::GetLeaderboard);
  add("offlineTest", &ConsoleCommands::OfflineTest);
  add("show_netdebug", &ConsoleCommands::ShowNetDebug);
  add("showperf", &ConsoleCommands::ShowPerf);
  add("notification_test", &ConsoleCommands::ScheduleNotification);
  add("viewLocalNotifications", &ConsoleCommands::ViewLocalNotifications);
  add("show_ad", &ConsoleCommands::ShowTestAd);
  add("test_ad_chest", &ConsoleCommands::TestAdChest);
  add("disconnect", &ConsoleCommands::Disconnect);
  add("vsync", &ConsoleCommands::SetVSync);
  add("res", &ConsoleCommands::SetResolution);
  add("quality", &ConsoleCommands::SetQuality);
  add("toast", &ConsoleCommands::ShowToast);
  add("unload_assets", &ConsoleCommands::UnloadAssets);
  add("cg_collect", &ConsoleCommands::GCollect);
  add("connect", &ConsoleCommands::Connect);
  add("get_region_latency", &ConsoleCommands::GetRegionLatency);
  add("show_net_info", &ConsoleCommands::ShowNetInfo);
}

void ConsoleCommands::DebugShowRatePopup() {
  std::string playerId = m_onlineService->PlayerInfo().PlayerId;
  Prefs().Set(playerId + "HasShownRateUsPopup", 0);
  Prefs().Set(playerId + "ShouldShowRateUsPopup", 1);
  GameEvents().TryShowingRateUsPopup();
}

void ConsoleCommands::Reload() { GameManager::Instance()->RestartGame(); }

void ConsoleCommands::EnableVsAI() {
  LogError("Careful, you are going to play a local battle but the macro SERVER is not active!");
}

void ConsoleCommands::Connect(std::string playerId) {
  GameManager::Instance()->TryJoinGameServer("127.0.0.1", 7777, std::move(playerId), "");
}

void ConsoleCommands::Disconnect(float) { GameManager::Instance()->client().Disconnect(); }

void ConsoleCommands::ShowToast(std::string text) { UISystem::ShowToast(text); }

void ConsoleCommands::SetSocialLogs(int how) { GameConfig::ENABLE_SOCIAL_LOGS = how; }
void ConsoleCommands::ShowNetDebug(int how) { GameConfig::SHOW_NETDEBUG = how; }
void ConsoleCommands::ShowPerf(int how) { GameConfig::DEBUG_SHOWPERF = how; }

void ConsoleCommands::SetVSync(int how) {
  Display().verticalSync = std::clamp(how, 0, 4);
  LogInfo("VSyncCount: {}", Display().verticalSync);
}

void ConsoleCommands::SetResolution(int width, int height) {
  Display().SetSize(width, height, true);
  LogInfo("currentResolution: {} x {}", width, height);
}

void ConsoleCommands::SetQuality(int level) {
  Display().quality = level;
  LogInfo("QualitySettings: {}", Display().quality);
}

void ConsoleCommands::ShowNetInfo(int how) {
  netInfo->object->SetActive(how != 0);
  m_refreshing.Stop();
  if (how != 0) m_refreshing = RefreshNetInfo();
}

Task<> ConsoleCommands::RefreshNetInfo() {
  while (true) {
    LineStatistics line = GameManager::Instance()->client().Statistics();
    netInfo->SetPlain(fmt::format("{} ms, sent {} B, received {} B", line.roundTrip, line.bytesSent, line.bytesReceived));
    co_await RealSeconds(1);
  }
}

void ConsoleCommands::ClearCache() { RemoteContent::ClearCache(); }

void ConsoleCommands::ClearDataCache() { TitleDataCache::Delete(); }

void ConsoleCommands::UnloadAssets() {
  CancelTweens(world());
  TextureBaker::Instance().CleanCache();
  CleanHeadSpritesCache();
  UnloadAllSkinPrefabs();
}

/// Returns free memory to the operating system.
void ConsoleCommands::GCollect() { malloc_trim(0); }
