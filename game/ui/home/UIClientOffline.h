#pragma once
#include "engine/audio/Source.h"
#include "engine/ui/Image.h"
#include "game/base/AudioManager.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/contracts/IMenuRoot.h"
#include "game/contracts/IMonsterMallService.h"
#include "game/contracts/IPushNotificationService.h"
#include "game/contracts/IRewardedAdService.h"
#include "game/data/NewsService.h"
#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/framework/screens/ScreenContracts.h"
#include "game/ui/home/MessageInbox.h"
#include "game/ui/home/ResidualChestsAutoOpener.h"

/// The root of the menu's scene. It plays the music, shows the background, and hides the loading screen when the player's data is
/// there. Then it opens what waits for the player: the reward of a season, and chests that were never opened.
class UIClientOffline : public Component, public IMenuRoot, public HandlesPress, public HandlesClick {
 public:
  void OnPointerUp(const PointerEvent& event) override { UIElementTouchedEvent(event); }
  void OnPointerClick(const PointerEvent& event) override { UIElementTouchedEvent(event); }

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  void OnAllPlayerDataRetrieved();
  void OnUserDataChanged();
  void ShowBackground();
  void PlayMusic();
  void UpdateSeasonEndNotification();
  Task<> ShowWhatWaits();
  void TellUnseenResult();
  Task<> HomeOpened();
  Task<> HideLoadingScreen();
  Task<> KeepAdReady();

  bool m_isLeaving = false;    // the player goes back to an unfinished battle, and would see nothing that opens here
  bool m_isHomeShown = false;  // chests that arrive before this are opened together with the others
  Ref<Image> backgroundImage;
  float AdLoadingInterval = 2;  // in seconds
  Ref<Source> menuMusicAudioSource;
  bool m_isMusicOver = false;  // is true when an opponent was found
  Ref<UserData> m_userData;
  Ref<IMatchmakingService> m_matchmakingService;
  Ref<IMonsterMallService> m_monsterMallService;  // may be empty
  Ref<IRewardedAdService> m_rewardedAdService;
  Ref<IPushNotificationService> m_notificationService;
  Ref<INewsService> m_newsService;
  Ref<IScreenManager> m_screenManager;
  Ref<IPopupManager> m_popupManager;
  Ref<PermanentUIManager> m_permanentUI;
  Ref<GenericDialogController> m_dialogs;
  Ref<MessageInbox> m_messageInbox;
  Ref<ResidualChestsAutoOpener> m_residualChestsAutoOpener;
  Ref<AudioManager> m_audio;
  COMPONENT(UIClientOffline, Component,
            FIELDS(backgroundImage, AdLoadingInterval)
                INJECTED(m_userData, m_matchmakingService, m_monsterMallService, m_rewardedAdService, m_notificationService,
                         m_newsService, m_screenManager, m_popupManager, m_permanentUI, m_dialogs, m_messageInbox,
                         m_residualChestsAutoOpener, m_audio))
};
