#include "game/ui/home/HomeScreen/HomeScreenController.h"

#include "engine/base/Text.h"
#include "engine/device/Prefs.h"
#include "game/contracts/IGameManager.h"

namespace {
constexpr const char* ignoreBotsKey = "ignoreBots";
constexpr int battleMode = 1;
}  // namespace

Task<> HomeScreenController::LookForBattle() {
  if (TheGameManager().IsClientConnected() || m_matchmakingScreenController->IsOpen()) co_return;
  m_friendsService->NotifyInBattle("");
  m_matchmakingScreenModel->TypeOfMatch = UIMatchmakingScreenModel::MatchType::Competitive;
  co_await m_matchmakingScreenController->OpenMatchmakingScreen();
  if (TheGameManager().CurrentState() != GameStateTag::IN_MENU) co_return;  // the line has broken meanwhile
  m_matchmakingService->StartMatchmaking(m_userData->SessionToken, battleMode, "", 0, m_userData->ignoreBots);
}

void HomeScreenController::SetUserIgnoreBotsSetting(bool ignoreBots) {
  m_userData->ignoreBots = ignoreBots;
  Prefs().Set(ignoreBotsKey, ignoreBots ? "True" : "False");
}

bool HomeScreenController::GetUserIgnoreBotsSetting() {
  return m_userData->ignoreBots = Iequals(Prefs().GetText(ignoreBotsKey), "True");
}
