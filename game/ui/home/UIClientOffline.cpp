#include "game/ui/home/UIClientOffline.h"

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/device/Prefs.h"
#include "game/base/AudioManager.h"
#include "game/base/DateTimeHelper.h"
#include "game/base/LoadingScreenManager.h"
#include "game/contracts/IGameManager.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MainMenuManager.h"
#include "game/data/UnseenBattle.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/home/UIPermanentCanvas.h"

void UIClientOffline::OnCreate() {
  MainMenuManager::OnAllPlayerDataRetrievedEvent.Connect(this, [this] { OnAllPlayerDataRetrieved(); });
  MainMenuManager::OnReconnectionStarted.Connect(this, [this] {
    m_isLeaving = true;
    UIPermanentCanvas::Instance().ShowReconnection();
  });
  m_userData->OnUserdDataChangedEvent.Connect(this, [this] { OnUserDataChanged(); });
  MainMenuManager::Instance().OnBackgroundImageChangedEvent.Connect(this, [this] { ShowBackground(); });
  m_matchmakingService->OnMatchmakeStateChangeEvent.Connect(
      this, [this](bool success, std::optional<ClientMatchmakeResponse> response) {
        static constexpr float fadeSeconds = 2;
        bool hasFailed = !success || !response || response->Status >= PlayerMatchmakingStatus::ERROR;
        if (hasFailed && m_isMusicOver) return PlayMusic();  // the player stays in the menu after all
        if (hasFailed || response->EnemiesPlayerInfo.empty()) return;
        m_audio->FadeOutAudioSource(menuMusicAudioSource, fadeSeconds);
        m_isMusicOver = true;
      });
  if (m_monsterMallService)
    m_monsterMallService->PurchaseAppliedEvent.Connect(this, [this](std::vector<std::string> chests, Ref<Object> instigator) {
      if (m_isHomeShown) m_residualChestsAutoOpener->OpenChests(std::move(chests), instigator).Forget();
    });
}

void UIClientOffline::PlayMusic() {
  constexpr int partsOfTheMusic = 9;
  menuMusicAudioSource = m_audio->PlayNextPart("MenuMusic", partsOfTheMusic, object);
  m_isMusicOver = false;
}

void UIClientOffline::OnStart() {
  PlayMusic();
  UISystem::Init().Forget();
  KeepAdReady().Forget();
}

Task<> UIClientOffline::KeepAdReady() {
  while (true) {
    m_rewardedAdService->LoadRewardedAd();
    co_await Seconds(AdLoadingInterval);
  }
}

void UIClientOffline::OnAllPlayerDataRetrieved() {
  Prefs().Set("PlayerFirstUseStep", m_userData->MonsterPool.empty() ? 0 : 100);
  UIPermanentCanvas::Instance().InitializeBetaWatermark();
  OnUserDataChanged();
  LogInfo("[UIClientOffline - Initialize] All initialized. Time since startup: {:.1f}", Time().real);
  UpdateSeasonEndNotification();
  m_newsService->RetrieveNews().Forget();
  if (!m_isLeaving) ShowWhatWaits().Forget();
}

/// Opens everything one after another. Effects of the last battle's rewards are played with them.
Task<> UIClientOffline::ShowWhatWaits() {
  co_await HomeOpened();  // the counters on the home screen belong to these effects
  co_await Until([] { return !LoadingScreenManager::IsShown(); });
  TellUnseenResult();
  co_await Seconds(1);  // lets the player see the home screen first
  auto isFree = [popups = m_popupManager, above = m_permanentUI] {
    bool isStaying = TheGameManager().CurrentState() == GameStateTag::IN_MENU;  // and no alert says that the line is lost
    return isStaying && !popups->CurrentPopup() && !above->PopupManager().CurrentPopup();
  };
  co_await Until(isFree);  // otherwise a popup that the player has opened would get in the way
  co_await m_messageInbox->ShowAll();
  co_await Until(isFree);  // the inbox may have been written for a while, and the player may look for a battle
  m_isHomeShown = true;
  co_await m_residualChestsAutoOpener->AutoOpenAllResidualChests(object);
}

void UIClientOffline::TellUnseenResult() {
  if (m_userData->IsInTheTutorial()) return;
  std::optional<bool> won = UnseenBattle::TakeResult(*m_userData);
  if (!won) return;
  m_dialogs->ShowDialog(GetLocalizedValue(*won ? "battle_unseen_won" : "battle_unseen_lost"),
                        GetLocalizedValueFormat("battle_unseen", m_userData->Fame));
}

void UIClientOffline::UpdateSeasonEndNotification() {
  TimeSpan left = m_userData->CurrentSeasonData.EndDate - DateTimeHelper::UtcNow();
  if (left.ticks <= 0) return;
  m_notificationService->CancelSeasonEndNotification();
  m_notificationService->AddSeasonEndNotification(Clock().LocalNow() + left);
}

void UIClientOffline::OnUserDataChanged() {
  if (!MainMenuManager::DataRetrieved) return;
  ShowBackground();
  HideLoadingScreen().Forget();
}

void UIClientOffline::ShowBackground() {
  MainMenuManager* menu = MainMenuManager::Existing();  // null while the game begins anew
  if (menu && menu->BackgroundImage()) backgroundImage->SetSprite(menu->BackgroundImage());
}

Task<> UIClientOffline::HomeOpened() {
  Task<> opened = m_screenManager->FirstScreen();
  co_await First(opened);  // also goes on if the screen can't be opened
}

Task<> UIClientOffline::HideLoadingScreen() {
  co_await HomeOpened();
  LoadingScreenManager::Instance().Hide();
}
