#pragma once
#include "game/base/Contexts.h"
#include "game/connectivity/NullFriendsService.h"
#include "game/connectivity/NullSocialClientService.h"
#include "game/connectivity/SocialServerRemoteTimeService.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/contracts/IOnlineService.h"
#include "game/contracts/ShopsVersions.h"
#include "game/data/LocalizationManagerImpl.h"
#include "game/data/UserData.h"
#include "game/services/RewardEventQueueFX.h"

/// Creates and binds the services of the whole run. The backend and the matchmaker are chosen by name in GameConfig.
class VHServicesInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void BindAll(Injector& injector) override;
  void InjectAll(Injector& injector) override;
  void InitializeAll() override { m_friendsService->Initialize(); }

 private:
  Owned<UserData> m_userData;
  Owned<NullSocialClientService> m_socialClientService;
  Owned<LocalizationManagerImpl> m_localizationManager;
  Owned<NullFriendsService> m_friendsService;
  Owned<SocialServerRemoteTimeService> m_timeService;
  Owned<RewardEventQueueFX> m_rewardEventQueue;
  Owned<ShopsVersions> m_shopsVersions;
  Ref<IMatchmakingService> m_matchmakingService;
  Ref<IOnlineService> m_onlineService;
  COMPONENT(VHServicesInstaller, InstallerBase)
};
