#include "game/ui/menu/HomeScreen/HomeScreenController.h"

#include "engine/base/Text.h"
#include "engine/device/Prefs.h"
#include "game/contracts/IGameManager.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"

namespace {
constexpr const char* ignoreBotsKey = "ignoreBots";
constexpr int battleMode = 1;
}  // namespace

void HomeScreenController::GoToBattle() {
  if (TheGameManager().IsClientConnected()) return;
  m_friendsService->NotifyInBattle("");
  UISystem::ShowToast(GetLocalizedValue("search_opponent_mm_state"));
  m_matchmakingService->StartMatchmaking(m_userData->SessionToken, battleMode, "", 0, m_userData->ignoreBots);
}

void HomeScreenController::SetUserIgnoreBotsSetting(bool ignoreBots) {
  m_userData->ignoreBots = ignoreBots;
  Prefs().Set(ignoreBotsKey, ignoreBots ? "True" : "False");
}

bool HomeScreenController::GetUserIgnoreBotsSetting() {
  return m_userData->ignoreBots = Iequals(Prefs().GetText(ignoreBotsKey), "True");
}
