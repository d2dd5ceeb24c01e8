#include "game/ui/home/MatchmakingScreen/MatchmakingScreenController.h"

#include "engine/base/Log.h"
#include "game/contracts/ArenaShown.h"

void MatchmakingScreenController::Initialize() {
  m_friendsService->OnAcceptBattleProposalEvent.Connect(this, [this] { OnFriendlyBattleProposalAccepted(); });
  m_friendsService->OnFriendAcceptedBattleProposalEvent.Connect(this, [this] { OnFriendlyBattleProposalAccepted(); });
  m_matchmakingService->OnTicketCreationSuccess.Connect(this, [this] { m_hasTicket = true; });
  m_matchmakingService->OnMatchmakeStateChangeEvent.Connect(
      this, [this](bool success, const std::optional<ClientMatchmakeResponse>& response) {
        if (success) m_lastReport = response;
      });
  OnArenaShown().Connect(this, [this] { CloseScreen().Forget(); });
  // These mean that the player won't reach the arena: an alert has appeared, or the menu starts again.
  GameEvents().ClientShowsErrorPopup.Connect(this, [this] { CloseAtOnce(); });
  GameEvents().OnGameLoadingMilestoneEvent.Connect(this, [this](LoadingMilestones) { CloseAtOnce(); });
}

Task<Ref<IScreen>> MatchmakingScreenController::Open(std::string popup, bool sceneMayCome) {
  m_isOpening = true;
  m_hasTicket = false;
  m_lastReport.reset();
  m_arena->mayShow = m_arena->mayLoad = sceneMayCome;
  Ref<IScreen> opened = co_await m_permanentUIManager->OpenPopup(popup);
  m_isOpening = false;
  m_currentMatchmakingScreen = opened && opened->Name() == popup ? opened : Ref<IScreen>();
  if (!m_currentMatchmakingScreen) OnScreenClosed();
  co_return m_currentMatchmakingScreen;
}

void MatchmakingScreenController::OnFriendlyBattleProposalAccepted() {
  m_matchmakingScreenModel->TypeOfMatch = UIMatchmakingScreenModel::MatchType::Friendly;
  OpenMatchmakingScreen().Forget();
}

Task<> MatchmakingScreenController::CloseScreen() {
  if (!m_currentMatchmakingScreen) co_return;
  co_await m_currentMatchmakingScreen->Close();
}

/// Ends the search, and closes the screen without an animation.
void MatchmakingScreenController::CloseAtOnce() {
  if (!IsOpen()) return;
  m_matchmakingService->DropSearch();
  if (m_currentMatchmakingScreen) m_currentMatchmakingScreen->CloseWithoutAnimation().Forget();
}

void MatchmakingScreenController::OnScreenClosed() {
  if (m_isOpening) return;  // the battle now waits for the next screen, which is just opening
  AllowSceneLoading();
  AllowSceneChange();
}

void MatchmakingScreenController::AllowSceneLoading() {
  LogInfo("<color=cyan>AllowSceneLoading</color>");
  m_arena->mayLoad = true;
}

void MatchmakingScreenController::AllowSceneChange() {
  LogInfo("<color=cyan>AllowSceneChange</color>");
  m_arena->mayShow = true;
}
