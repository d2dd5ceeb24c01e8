#include "game/app/VHServicesInstaller.h"

#include "game/base/GameConfig.h"
#include "game/connectivity/MatchmakingServiceFactory.h"
#include "game/connectivity/NullFriendsService.h"
#include "game/connectivity/NullSocialClientService.h"
#include "game/connectivity/SocialServerRemoteTimeService.h"
#include "game/connectivity/social/SocialClientService.h"
#include "game/connectivity/social/SocialServerFriendsService.h"
#include "game/contracts/ArenaAdmission.h"
#include "game/contracts/OnlineServiceFactory.h"
#include "game/contracts/ShopsVersions.h"
#include "game/data/LocalizationManagerImpl.h"
#include "game/data/SavedTextsUpload.h"
#include "game/figures/portraits/ProfilePictureCacheService.h"
#include "game/figures/portraits/ProfilePictureService.h"
#include "game/services/RewardEventQueueFX.h"
#include "game/services/chests/LocalPushNotificationService.h"
#include "game/services/telemetry/AttributionHelper.h"
#include "game/ui/framework/layer/BusyPanel.h"

void VHServicesInstaller::CreateAll() {
  Provide<UserData, SavedTextsUpload>();
  if (GameConfig::ONLINE_SERVICE_NAME == GameConfig::FAKE_SERVICE_NAME)
    Provide<NullSocialClientService, NullFriendsService>();
  else
    Provide<SocialClientService, SocialServerFriendsService>();
  Provide<LocalizationManagerImpl, SocialServerRemoteTimeService, LocalPushNotificationService, RewardEventQueueFX, ShopsVersions,
          AttributionHelper, ArenaAdmission, ProfilePictureCacheService>();
  if (GameConfig::PROFILE_PICTURE_SERVICE_NAME == "FILE")
    Provide<FileProfilePictureService>();
  else
    Provide<BackendProfilePictureService>();
  m_rewardedAdService = Make<RewardedAdService>();
  m_trainerPortraits = MakePermanent<CharacterHeadshotHelper>("CharacterHeadshotHelper");
}

void VHServicesInstaller::BindAll(Injector& injector) {
  InstallerBase::BindAll(injector);
  injector.BindRef(OnlineServiceHelper::Instance());
  injector.BindRef(MatchmakingServiceFactory::GetService(GameConfig::MATCHMAKING_SERVICE_NAME));
  injector.BindAs<RewardedAdService>(m_rewardedAdService.Get());  // the installer of the menu's chests makes it available
  injector.Bind(m_trainerPortraits.Get());
}

void VHServicesInstaller::InjectAll(Injector& injector) {
  InstallerBase::InjectAll(injector);
  injector.Inject(*m_trainerPortraits);
  MatchmakingServiceFactory::InjectAll(injector);
}

void VHServicesInstaller::InitializeAll(Injector& injector) {
  injector.Get<SavedTextsUpload>()->Initialize();
  injector.Get<IFriendsService>()->Initialize();
  injector.Get<LocalPushNotificationService>()->Initialize();
  injector.Get<AttributionHelper>()->StartAttribution();
}
