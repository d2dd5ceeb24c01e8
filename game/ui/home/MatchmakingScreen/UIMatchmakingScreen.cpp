#include "game/ui/home/MatchmakingScreen/UIMatchmakingScreen.h"

#include "engine/base/Log.h"
#include "game/base/AudioManager.h"
#include "game/data/BotVisualsGenerator.h"
#include "game/data/GameDataManager.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"

namespace {
constexpr const char* guide = "Zazeda";
constexpr double longestWayToArena = 60;   // seconds from the opponent to the visible battle
constexpr double patienceWithTicket = 15;  // seconds until the player may give up without one
constexpr double patienceWithFriend = 30;  // seconds that the player waits for the friend to join
}  // namespace

// --- Opening ---

Task<> UIMatchmakingScreen::OnOpen() {
  m_matchmakingService->OnMatchmakeStateChangeEvent.Connect(
      this, [this](bool success, const auto& response) { OnMatchmakeStateChange(success, response); });
  m_matchmakingService->OnTicketCreationSuccess.Connect(this, &UIMatchmakingScreen::OfferCancel);
  m_enemy->Hide();
  ShowPlayer().Forget();
  ShowSearch(m_matchmakingScreenModel->TypeOfMatch == UIMatchmakingScreenModel::MatchType::Friendly);
  if (m_matchmakingController->HasTicket()) OfferCancel();
  if (auto report = m_matchmakingController->LastReport()) OnMatchmakeStateChange(true, report);
  return DoneTask();
}

void UIMatchmakingScreen::ShowSearch(bool isFriendly) {
  m_isFriendly = isFriendly;
  m_currentStatus = PlayerMatchmakingStatus::NOT_INITIALIZED;
  m_audio->Play("MatchMakingStarted", object);
  ShowCancelButton(CancelButton::Hidden);
  m_loadingEffect->SetActive(true);
  m_versus->object->SetActive(false);
  m_matchmakingText->SetText(GetLocalizedValue(isFriendly ? "connecting_friend_mm_state" : "connecting_mm_state"));
  m_warning->SetActive(isFriendly);
  m_warningText->SetText(isFriendly ? GetLocalizedValue("friend_mm_warning") : "");
  bool isLesson = !isFriendly && m_userData->IsInTheTutorial();
  bool isLaterLesson = isLesson && m_userData->tutorialStep > TutorialStep::BATTLE_ATTACK;  // in the first she still talks
  m_player->ShowPlate(!isLesson);
  mUITutorialProgressPanel->object->SetActive(isLaterLesson);
  if (isLaterLesson) ShowGuide().Forget();
  m_loadingEffect->SetActive(!isLesson);  // in the tutorial the opponent is known
  m_matchmakingText->object->parent()->SetActive(!isLesson);
  m_wayToArena = AwaitOpponent();
}

Task<> UIMatchmakingScreen::ShowPlayer() {
  m_player->ShowPerson(m_userData->DisplayName(), m_userData->Fame);
  const CharacterConfig& look = m_userData->CharacterConfig;
  m_playerCharacterInitializationTask = m_player->ShowFigure(look.Skin, *look.GetCurrentOutfit());
  co_await m_playerCharacterInitializationTask;
  co_await m_player->ShowPortrait(m_userData->PlayerId);
}

Task<> UIMatchmakingScreen::ShowGuide() {
  PlayerInfoForClient her;
  GiveBotALook(her);
  return m_enemy->ShowFigure(her.skin.value_or(Skin{}), her.outfit.value_or(Outfit{}));
}

void UIMatchmakingScreen::OnFadeInAnimationCueToStartPlayersTrainerAnim() { StartPlayersAnimation().Forget(); }

Task<> UIMatchmakingScreen::StartPlayersAnimation() {
  co_await m_playerCharacterInitializationTask;
  m_player->PlayAnimation("ReadyToBattle");
}

// --- The search ---

void UIMatchmakingScreen::OfferCancel() {
  if (!m_userData->IsInTheTutorial()) ShowCancelButton(CancelButton::Ready);
}

void UIMatchmakingScreen::OnMatchmakeStateChange(bool success, const std::optional<ClientMatchmakeResponse>& response) {
  if (!success || !response) return Fail(GetLocalizedValue("conn_err_mm_state"));
  LogInfo("MM new state: {}", NameOf(response->Status));
  if (response->Status >= PlayerMatchmakingStatus::ERROR) return Fail(response->ErrorMessage);
  if (m_currentStatus != PlayerMatchmakingStatus::IN_GAME && m_currentStatus != response->Status) UpdateState(*response);
}

void UIMatchmakingScreen::UpdateState(const ClientMatchmakeResponse& response) {
  bool wasFound = m_currentStatus == PlayerMatchmakingStatus::MATCHED;
  m_currentStatus = response.Status;
  if (response.Status == PlayerMatchmakingStatus::WAITING_FOR_MATCH)
    m_matchmakingText->SetText(GetLocalizedValue(m_isFriendly ? "connecting_friend_mm_state" : "search_opponent_mm_state"));
  // If the matchmaker already names a server, there is an opponent, even if that message got lost.
  bool isFound = response.Status == PlayerMatchmakingStatus::MATCHED || !response.ServerAddress.empty();
  if (!isFound || wasFound) return;
  m_wayToArena.Stop();
  m_wayToArena = OnMatchFound(response.EnemiesPlayerInfo);
}

void UIMatchmakingScreen::Fail(const std::string& toast) {
  m_matchmakingService->DropSearch();  // the matchmaker may not know yet that the search has failed
  if (m_friendsService) m_friendsService->NotifyInMenu();
  CloseWithoutAnimation().Forget();
  UISystem::ShowToast(toast.empty() ? GetLocalizedValue("conn_err_mm_state") : toast);
}

// --- An opponent is found ---

Task<> UIMatchmakingScreen::OnMatchFound(std::vector<PlayerInfoForClient> enemies) {
  ShowCancelButton(CancelButton::Hidden);
  m_audio->Play("MatchFound", object);
  m_matchmakingText->SetText(GetLocalizedValue("sync_mm_state"));
  if (enemies.empty()) {
    LogError("UIMatchmakingScreen - we were expecting enemy's data on the response, but its empty");
  } else {
    Task<> shown = ShowOpponent(enemies[0]);
    co_await First(shown);  // if this fails, only the log tells it, and the battle still begins
  }
  m_matchmakingController->AllowSceneLoading();
  co_await Milliseconds(int(m_minSecondsSeingEnemyAvatar * 1000));
  m_matchmakingController->AllowSceneChange();
  co_await RealSeconds(longestWayToArena);
  LogError("The match was found, but its battle never came");
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::MATCHMAKER_ERROR);
}

Task<> UIMatchmakingScreen::ShowOpponent(PlayerInfoForClient opponent) {
  bool isLesson = m_userData->IsInTheTutorial();
  m_enemy->ShowPerson(isLesson ? guide : opponent.DisplayName, int(opponent.Fame));
  if (opponent.IsBot) GiveBotALook(opponent);
  co_await m_enemy->ShowFigure(opponent.skin.value_or(Skin{}), opponent.outfit.value_or(Outfit{}));
  m_enemy->PlayAnimation("ReadyToBattle_Mirror");
  m_loadingEffect->SetActive(false);
  m_enemy->ShowPlate(!isLesson);
  m_versus->object->SetActive(true);
  m_versus->Play();
  co_await m_enemy->ShowPortrait(isLesson ? guide : opponent.PlayerId);
}

/// In the tutorial the bot looks like the guide. Otherwise its look is made from name and fame.
void UIMatchmakingScreen::GiveBotALook(PlayerInfoForClient& bot) const {
  const GameDataManager& data = GameDataManager::Instance();
  if (m_userData->IsInTheTutorial()) {
    if (data.Defaults) bot.skin = data.Defaults->Skin_Zazeda, bot.outfit = data.Defaults->Outfit_Zazeda;
  } else if (auto look = BotVisualsGenerator::GenerateVisuals(bot.DisplayName, int(bot.Fame))) {
    bot.skin = look->Skin;
    bot.outfit = look->Outfit;
  }
}

// --- Giving up, and the end ---

void UIMatchmakingScreen::ShowCancelButton(CancelButton look) {
  m_cancelMatchmakeButton->object->SetActive(look != CancelButton::Hidden);
  m_cancelMatchmakeButton->SetInteractable(look == CancelButton::Ready);
  m_cancelMatchmakeText->object->SetActive(look == CancelButton::Ready);
  m_cancelMatchmakeLoadingEffect->SetActive(look == CancelButton::Waiting);
}

/// The player may soon cancel, even without a ticket. A friend who doesn't join in time has perhaps lost the connection.
Task<> UIMatchmakingScreen::AwaitOpponent() {
  co_await RealSeconds(patienceWithTicket);
  OfferCancel();
  if (!m_isFriendly) co_return;
  co_await RealSeconds(patienceWithFriend - patienceWithTicket);
  Cancel(GetLocalizedValue("friend_declined_battle")).Forget();
}

Task<> UIMatchmakingScreen::Cancel(std::string toast) {
  m_wayToArena.Stop();  // or it would offer the button again
  ShowCancelButton(CancelButton::Waiting);
  ClientCancelMatchmakeResponse answer;
  bool canTryAgain = false;
  try {
    answer = co_await m_matchmakingService->CancelMatchMake();
  } catch (const std::exception& failure) {
    LogInfo("Cancelling the search failed: {}", failure.what());
    canTryAgain = m_currentStatus < PlayerMatchmakingStatus::MATCHED;
  }
  if (!answer.Cancelled) co_return ShowCancelButton(canTryAgain ? CancelButton::Ready : CancelButton::Hidden);
  m_audio->PlayOneShot("MatchMakingCancelled");
  if (!toast.empty()) UISystem::ShowToast(toast);
  CloseWithoutAnimation().Forget();
}

Task<> UIMatchmakingScreen::PrepareForCloseAnimation() {
  m_player->PlayAnimation("ReadyToBattle_Outro");
  m_enemy->PlayAnimation("ReadyToBattle_Outro_Mirror");
  return DoneTask();
}

void UIMatchmakingScreen::OnClose() {
  m_wayToArena.Stop();
  if (!m_matchmakingController) return;  // the whole program ends
  m_matchmakingService->OnMatchmakeStateChangeEvent.Disconnect(this);
  m_matchmakingService->OnTicketCreationSuccess.Disconnect(this);
  ShowCancelButton(CancelButton::Hidden);
  mUITutorialProgressPanel->object->SetActive(false);
  m_matchmakingController->OnScreenClosed();
}
