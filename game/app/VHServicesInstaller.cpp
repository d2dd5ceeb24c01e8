#include "game/app/VHServicesInstaller.h"

#include "game/base/GameConfig.h"
#include "game/connectivity/MatchmakingServiceFactory.h"
#include "game/contracts/OnlineServiceFactory.h"
#include "game/ui/framework/layer/BusyPanel.h"

bool VHServicesInstaller::IsOffline() { return GameConfig::ONLINE_SERVICE_NAME == GameConfig::FAKE_SERVICE_NAME; }

void VHServicesInstaller::CreateAll() {
  m_userData = Make<UserData>();
  m_savedTextsUpload = Make<SavedTextsUpload>();
  if (IsOffline()) {
    m_offlineSocialClientService = Make<NullSocialClientService>();
    m_offlineFriendsService = Make<NullFriendsService>();
  } else {
    m_socialClientService = Make<SocialClientService>();
    m_friendsService = Make<SocialServerFriendsService>();
  }
  m_localizationManager = Make<LocalizationManagerImpl>();
  m_matchmakingService = MatchmakingServiceFactory::GetService(GameConfig::MATCHMAKING_SERVICE_NAME);
  m_onlineService = OnlineServiceHelper::Instance();
  m_timeService = Make<SocialServerRemoteTimeService>();
  m_notificationService = Make<LocalPushNotificationService>();
  m_rewardedAdService = Make<RewardedAdService>();
  m_rewardEventQueue = Make<RewardEventQueueFX>();
  m_shopsVersions = Make<ShopsVersions>();
  m_attributionHelper = Make<AttributionHelper>();
  m_arenaAdmission = Make<ArenaAdmission>();
  m_profilePictureCacheService = Make<ProfilePictureCacheService>();
  m_trainerPortraits = MakePermanent<CharacterHeadshotHelper>("CharacterHeadshotHelper");
}

void VHServicesInstaller::BindAll(Injector& injector) {
  injector.Bind(m_userData);
  if (m_socialClientService) {
    injector.Bind(m_socialClientService);
    injector.Bind(m_friendsService);
  } else {
    injector.Bind(m_offlineSocialClientService);
    injector.Bind(m_offlineFriendsService);
  }
  injector.BindRef(m_onlineService);
  injector.Bind(m_localizationManager);
  injector.BindRef(m_matchmakingService);
  injector.Bind(m_timeService);
  injector.Bind(m_notificationService);
  injector.BindAs<RewardedAdService>(m_rewardedAdService.Get());  // the installer of the menu's chests makes it available
  injector.Bind(m_rewardEventQueue);
  injector.Bind(m_shopsVersions);
  injector.Bind(m_arenaAdmission);
  injector.Bind(m_profilePictureCacheService);
  injector.Bind(m_trainerPortraits.Get());
}

void VHServicesInstaller::InjectAll(Injector& injector) {
  injector.Inject(*m_savedTextsUpload);
  injector.Inject(*m_timeService);
  injector.Inject(*m_attributionHelper);
  injector.Inject(*m_trainerPortraits);
  if (m_friendsService) injector.Inject(*m_friendsService);
  injector.Inject(*m_notificationService);
  MatchmakingServiceFactory::InjectAll(injector);
}

void VHServicesInstaller::InitializeAll() {
  m_savedTextsUpload->Initialize();
  if (m_friendsService) m_friendsService->Initialize();
  m_notificationService->Initialize();
  m_attributionHelper->StartAttribution();
}
