#pragma once
#include "engine/animation/ClipPlayer.h"
#include "engine/ui/controls/Button.h"
#include "game/base/AudioManager.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/home/HomeScreen/UITutorialProgressPanel.h"
#include "game/ui/home/MatchmakingScreen/MatchmakingScreenController.h"
#include "game/ui/home/MatchmakingScreen/UIMatchmakingTrainer.h"

/// Searches for an opponent, and shows both trainers until the battle is visible. The player can cancel the search until an
/// opponent was found.
class UIMatchmakingScreen : public Screen {
 public:
  Task<> CancelMatchMake() { return Cancel({}); }
  void OnFadeInAnimationCueToStartPlayersTrainerAnim();

 protected:
  Task<> OnOpen() override;
  Task<> PrepareForCloseAnimation() override;
  void OnClose() override;

 private:
  enum class CancelButton { Hidden, Ready, Waiting };
  void ShowCancelButton(CancelButton look);
  void ShowSearch(bool isFriendly);
  Task<> ShowPlayer();
  Task<> StartPlayersAnimation();
  void OfferCancel();
  void OnMatchmakeStateChange(bool success, const std::optional<ClientMatchmakeResponse>& response);
  void UpdateState(const ClientMatchmakeResponse& response);
  Task<> OnMatchFound(std::vector<PlayerInfoForClient> enemies);
  /// Shows the tutorial's guide at once, as she is always the opponent there.
  Task<> ShowGuide();
  Task<> ShowOpponent(PlayerInfoForClient opponent);
  void GiveBotALook(PlayerInfoForClient& bot) const;
  Task<> AwaitOpponent();
  /// Cancels the search. If the matchmaker agrees, a toast shows this text.
  Task<> Cancel(std::string toast);
  /// Returns to the menu, and tells the player why.
  void Fail(const std::string& toast);

  Ref<UIMatchmakingScreenModel> m_matchmakingScreenModel;
  Ref<IFriendsService> m_friendsService;
  Ref<IMatchmakingService> m_matchmakingService;
  Ref<MatchmakingScreenController> m_matchmakingController;
  Ref<UserData> m_userData;
  Ref<AudioManager> m_audio;

  Ref<Object> m_loadingEffect, m_warning;  // the second one contains the text
  Ref<Label> m_warningText, m_matchmakingText;
  Ref<Button> m_cancelMatchmakeButton;
  Ref<Label> m_cancelMatchmakeText;
  Ref<Object> m_cancelMatchmakeLoadingEffect;
  Ref<UITutorialProgressPanel> mUITutorialProgressPanel;
  Ref<UIMatchmakingTrainer> m_player, m_enemy;
  Ref<ClipPlayer> m_versus;  // appears when an opponent was found
  float m_minSecondsSeingEnemyAvatar = 0.5f;

  PlayerMatchmakingStatus m_currentStatus = PlayerMatchmakingStatus::NOT_INITIALIZED;
  bool m_isFriendly = false;
  Task<> m_playerCharacterInitializationTask, m_wayToArena;
  COMPONENT(UIMatchmakingScreen, Screen,
            FIELDS(m_loadingEffect, m_warning, m_warningText, m_matchmakingText, m_cancelMatchmakeButton, m_cancelMatchmakeText,
                   m_cancelMatchmakeLoadingEffect, mUITutorialProgressPanel, m_player, m_enemy, m_versus,
                   m_minSecondsSeingEnemyAvatar) INJECTED(m_matchmakingScreenModel, m_friendsService, m_matchmakingService,
                                                          m_matchmakingController, m_userData, m_audio)
                CALLS(CancelMatchMake, OnFadeInAnimationCueToStartPlayersTrainerAnim))
};
