#pragma once
#include "game/contracts/IOnlineService.h"
#include "game/contracts/IOpenEggService.h"
#include "game/contracts/IPushNotificationService.h"
#include "game/services/PossessionsRenewal.h"

class OpenEggService : public Owner, public IOpenEggService {
 public:
  using Interfaces = Implements<IOpenEggService>;
  Task<Result> StartUnlockingEgg(std::shared_ptr<const EggData> egg) override;
  Task<Result> AccelerateLockedEgg(std::shared_ptr<const EggData> egg) override;
  Task<Result> OpenUnlockedEgg(std::shared_ptr<const EggData> egg) override;

 private:
  Task<Result> Open(UseContainerRequest request, int price);
  /// Without `success` when anything but that came of it.
  Task<OpenEggResult> Use(UseContainerRequest request, OpenChestResultCode wanted);
  void ApplyUnlocking(const std::string& itemInstanceId);
  void ApplyOpening(const std::string& itemInstanceId, const OpenEggResult& result, std::shared_ptr<MonsterData> monster);
  void StartNextEgg(const std::string& itemInstanceId);

  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  Ref<PossessionsRenewal> m_renewal;
  Ref<IPushNotificationService> m_pushNotificationService;
  Ref<IMonsterTeamService> m_monsterTeamService;
  Ref<IUserDataParseService> m_userDataParseService;
  DESCRIBE(OpenEggService, Nothing,
           INJECTED(m_userData, m_onlineService, m_renewal, m_pushNotificationService, m_monsterTeamService,
                    m_userDataParseService))
};
