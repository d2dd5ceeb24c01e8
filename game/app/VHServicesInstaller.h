#pragma once
#include "game/base/Contexts.h"
#include "game/connectivity/NullFriendsService.h"
#include "game/connectivity/NullSocialClientService.h"
#include "game/connectivity/SocialServerRemoteTimeService.h"
#include "game/connectivity/social/SocialClientService.h"
#include "game/connectivity/social/SocialServerFriendsService.h"
#include "game/contracts/ArenaAdmission.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/contracts/IOnlineService.h"
#include "game/contracts/ShopsVersions.h"
#include "game/data/LocalizationManagerImpl.h"
#include "game/data/SavedTextsUpload.h"
#include "game/figures/portraits/CharacterHeadshotHelper.h"
#include "game/figures/portraits/ProfilePictureCacheService.h"
#include "game/services/RewardEventQueueFX.h"
#include "game/services/chests/LocalPushNotificationService.h"
#include "game/services/chests/RewardedAdService.h"
#include "game/services/telemetry/AttributionHelper.h"

/// Creates the services of the whole run. GameConfig names the clients of the backend and the matchmaker.
class VHServicesInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void BindAll(Injector& injector) override;
  void InjectAll(Injector& injector) override;
  void InitializeAll() override;

 private:
  /// Whether the game runs without servers. Then the social server and friends are replaced by stand-ins.
  static bool IsOffline();

  Owned<UserData> m_userData;
  Owned<SavedTextsUpload> m_savedTextsUpload;
  Owned<SocialClientService> m_socialClientService;
  Owned<NullSocialClientService> m_offlineSocialClientService;
  Owned<LocalizationManagerImpl> m_localizationManager;
  Owned<SocialServerFriendsService> m_friendsService;
  Owned<NullFriendsService> m_offlineFriendsService;
  Owned<SocialServerRemoteTimeService> m_timeService;
  Owned<LocalPushNotificationService> m_notificationService;
  Owned<RewardedAdService> m_rewardedAdService;
  Owned<RewardEventQueueFX> m_rewardEventQueue;
  Owned<ShopsVersions> m_shopsVersions;
  Owned<AttributionHelper> m_attributionHelper;
  Owned<ArenaAdmission> m_arenaAdmission;
  Owned<ProfilePictureCacheService> m_profilePictureCacheService;
  Ref<CharacterHeadshotHelper> m_trainerPortraits;
  Ref<IMatchmakingService> m_matchmakingService;
  Ref<IOnlineService> m_onlineService;
  COMPONENT(VHServicesInstaller, InstallerBase)
};
