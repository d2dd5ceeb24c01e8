#pragma once
#include "engine/base/Turns.h"
#include "engine/render/Sprite.h"
#include "game/base/SceneSingleton.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/IGameManager.h"
#include "game/contracts/IMonsterMallService.h"
#include "game/contracts/IOnlineService.h"
#include "game/contracts/IRemoteTimeService.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/contracts/IRewardedAdService.h"
#include "game/contracts/ISocialClientService.h"
#include "game/data/UserDataParseService.h"

/// Prepares everything whenever the menu opens: fills UserData, loads the background and the catalog, connects to the social
/// server, and returns to a battle that isn't over. Then it lets the screens begin. It belongs to the menu's scene.
class MainMenuManager : public SceneSingleton<MainMenuManager> {
 public:
  /// Everything has been loaded, so screens, tutorial and counters can begin.
  static Signal<> OnAllPlayerDataRetrievedEvent;
  static Signal<> OnUserDaraParsedEvent;
  /// The player returns to a battle that isn't over.
  static Signal<> OnReconnectionStarted;
  static Signal<> OnPlayerRegisteredEvent;
  static bool DataRetrieved;

  /// From 0 to 1. This includes the loading of the menu's scene.
  static float TotalLoadingProgress() { return (TheGameManager().SceneLoadingProgress() + s_loadingProgress) * 0.5f; }
  static void ClearLoadingProgress();
  /// Ends in the first frame in which all data is there.
  static Task<> WaitForAllPlayerDataRetrieved();

  const Asset<Sprite>& BackgroundImage() const { return m_backgroundImage; }
  /// Replaces the background until the next start.
  void SetBackgroundImage(Asset<Sprite> picture) { m_backgroundImage = std::move(picture), OnBackgroundImageChangedEvent(); }
  Signal<> OnBackgroundImageChangedEvent;
  Signal<Asset<Sprite>> OnProfilePictureChangedEvent;
  Signal<> OnDailyChestOpenedEvent;
  void NotifyDailyChestOpened() { OnDailyChestOpenedEvent(); }

  /// Begins the start. If another one hasn't ended yet, it is stopped.
  void Initialize(const GetPlayerCombinedInfoResultData& data) { Start(data).Forget(); }
  void RestartAccount() { TheGameManager().UnlinkAccountAndRestart(); }
  bool IsLegacyTutorialInProgress() const {
    return m_userData->LegacyTutorialStillInProgress && !m_userData->HasFinishedTheTutorial();
  }
  /// Adds gold, gems or rainbow stones, and prepares an effect that starts at `position`.
  void PushRewardDataEvents(PlayerDataChangedEvent::DataType type, int amount, Vec3 position);

 protected:
  void OnAwake() override;

 private:
  Task<> Start(GetPlayerCombinedInfoResultData data);
  Task<> RunStart(GetPlayerCombinedInfoResultData data, Latest::Ticket newest);
  Task<bool> AskForTutorial();
  void ApplyPlayerRecord(const GetPlayerCombinedInfoResultData& data);
  Task<bool> LoadBackground();
  Task<bool> LoadCatalog();
  void StartWhatNobodyWaitsFor();
  void Fail(NetErrorCode cause);
  void OnLanguageChanged(const std::string& language);
  static Task<> SaveLanguage(std::string language, Ref<IOnlineService> online);

  static float s_loadingProgress;
  Latest m_starts;
  Asset<Sprite> m_backgroundImage;
  std::string m_pendingLanguageToSave;  // was chosen before the start had ended

  Ref<UserData> m_userData;
  Ref<ISocialClientService> m_socialClientService;
  Ref<IRewardedAdService> m_rewardedAdService;
  Ref<IOnlineService> m_onlineService;
  Ref<IFriendsService> m_friendsService;
  Ref<IRemoteTimeService> m_timeService;
  Ref<IMonsterMallService> m_monsterMallService;
  Ref<IRewardEventQueue> m_rewardEventQueue;
  Ref<IUserDataParseService> m_userDataParseService;
  COMPONENT(MainMenuManager, SceneSingleton<MainMenuManager>,
            INJECTED(m_userData, m_socialClientService, m_rewardedAdService, m_onlineService, m_friendsService, m_timeService,
                     m_monsterMallService, m_rewardEventQueue, m_userDataParseService))
};
