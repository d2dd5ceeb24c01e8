#include "game/app/VHServicesInstaller.h"

#include "game/base/GameConfig.h"
#include "game/connectivity/MatchmakingServiceFactory.h"
#include "game/contracts/OnlineServiceFactory.h"

void VHServicesInstaller::CreateAll() {
  m_userData = Make<UserData>();
  m_socialClientService = Make<NullSocialClientService>();
  m_localizationManager = Make<LocalizationManagerImpl>();
  m_friendsService = Make<NullFriendsService>();
  m_matchmakingService = MatchmakingServiceFactory::GetService(GameConfig::MATCHMAKING_SERVICE_NAME);
  m_onlineService = OnlineServiceHelper::Instance();
  m_timeService = Make<SocialServerRemoteTimeService>();
  m_rewardEventQueue = Make<RewardEventQueueFX>();
  m_shopsVersions = Make<ShopsVersions>();
}

void VHServicesInstaller::BindAll(Injector& injector) {
  injector.Bind(m_userData);
  injector.Bind(m_socialClientService);
  injector.BindRef(m_onlineService);
  injector.Bind(m_localizationManager);
  injector.Bind(m_friendsService);
  injector.BindRef(m_matchmakingService);
  injector.Bind(m_timeService);
  injector.Bind(m_rewardEventQueue);
  injector.Bind(m_shopsVersions);
}

void VHServicesInstaller::InjectAll(Injector& injector) {
  injector.Inject(*m_timeService);
  MatchmakingServiceFactory::InjectAll(injector);
}
