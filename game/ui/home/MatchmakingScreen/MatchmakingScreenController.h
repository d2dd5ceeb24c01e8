#pragma once
#include "game/contracts/ArenaAdmission.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/ui/framework/layer/PermanentUIManager.h"

/// Is read by the matchmaking screen when it opens.
struct UIMatchmakingScreenModel : Owner {
  enum class MatchType { Competitive = 0, Friendly = 1 };
  MatchType TypeOfMatch = MatchType::Competitive;
};

/// Opens the matchmaking screen for a search, and lets the arena appear when the player has seen the opponent. It lives for the
/// whole run, as the screen stays while the scene changes. When a friend's invitation is accepted, the screen opens by itself.
class MatchmakingScreenController : public Owner {
 public:
  void Initialize();
  /// Call this before the search begins. Empty if the screen can't open. Then the battle doesn't wait for it either.
  Task<Ref<IScreen>> OpenMatchmakingScreen() { return Open("MatchmakingScreen", false); }
  /// For a battle of the tutorial, which never waits for the screen.
  Task<Ref<IScreen>> OpenTutorialMatchmakingScreen() { return Open("TutorialMatchmakingScreen", true); }
  Task<> CloseScreen();
  bool IsOpen() const { return m_isOpening || m_currentMatchmakingScreen; }

  void AllowSceneLoading();
  void AllowSceneChange();

  // These tell what has happened in the search before the screen was open.
  bool HasTicket() const { return m_hasTicket; }
  const std::optional<ClientMatchmakeResponse>& LastReport() const { return m_lastReport; }
  /// Whatever has closed the screen, the battle doesn't wait for it any more.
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
  Ref<IScreen> m_currentMatchmakingScreen;  // is empty when the screen has been destroyed
  bool m_isOpening = false;
  bool m_hasTicket = false;
  std::optional<ClientMatchmakeResponse> m_lastReport;
  DESCRIBE(MatchmakingScreenController, Nothing,
           INJECTED(m_permanentUIManager, m_matchmakingService, m_arena, m_friendsService, m_matchmakingScreenModel))
};
