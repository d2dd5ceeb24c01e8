#pragma once
#include "game/contracts/ArenaAdmission.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/ui/framework/layer/PermanentUIManager.h"

/// Read by the matchmaking screen when it opens.
struct UIMatchmakingScreenModel : Owner {
  enum class MatchType { Competitive = 0, Friendly = 1 };
  MatchType TypeOfMatch = MatchType::Competitive;
};

/// Covers the way from a search into the arena with the matchmaking screen, and lets the arena come when its opponent has been
/// seen. Lives for the whole run, as the screen stays while the scenes change. Accepted challenges open it by themselves.
class MatchmakingScreenController : public Owner {
 public:
  void Initialize();
  /// Before the search begins. Gives none when it doesn't open; then nothing holds the battle either.
  Task<Ref<IScreen>> OpenMatchmakingScreen() { return Open("MatchmakingScreen", false); }
  /// For a lesson: it never waits for the screen.
  Task<Ref<IScreen>> OpenTutorialMatchmakingScreen() { return Open("TutorialMatchmakingScreen", true); }
  Task<> CloseScreen();
  bool IsOpen() const { return m_isOpening || m_currentMatchmakingScreen; }

  void AllowSceneLoading();
  void AllowSceneChange();

  // What the search said before the screen could listen.
  bool HasTicket() const { return m_hasTicket; }
  const std::optional<ClientMatchmakeResponse>& LastReport() const { return m_lastReport; }
  /// However the screen was closed, no battle waits for it any more.
  void OnScreenClosed();

 private:
  Task<Ref<IScreen>> Open(std::string popup, bool sceneMayCome);
  void OnFriendlyBattleProposalAccepted();
  void CloseAtOnce();

  Ref<IPermanentUIManager> m_permanentUIManager;
  Ref<IMatchmakingService> m_matchmakingService;
  Ref<ArenaAdmission> m_arena;
  Ref<IFriendsService> m_friendsService;
  Ref<UIMatchmakingScreenModel> m_matchmakingScreenModel;
  Ref<IScreen> m_currentMatchmakingScreen;  // null once it has ended
  bool m_isOpening = false;
  bool m_hasTicket = false;
  std::optional<ClientMatchmakeResponse> m_lastReport;
  DESCRIBE(MatchmakingScreenController, Nothing,
           INJECTED(m_permanentUIManager, m_matchmakingService, m_arena, m_friendsService, m_matchmakingScreenModel))
};
