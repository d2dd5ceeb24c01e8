#pragma once
#include "game/contracts/IOpenEggService.h"
#include "game/contracts/IPushNotificationService.h"
#include "game/services/PaidService.h"

class OpenEggService : public PaidService, public IOpenEggService {
 public:
  using Interfaces = Implements<IOpenEggService>;
  Task<Result> StartUnlockingEgg(std::shared_ptr<const EggData> egg) override;
  Task<Result> AccelerateLockedEgg(std::shared_ptr<const EggData> egg) override;
  Task<Result> OpenUnlockedEgg(std::shared_ptr<const EggData> egg) override;

 private:
  /// `price` is the number of gems that the player saw.
  Task<Result> Use(UseContainerRequest request, int price);
  void ApplyUnlocking(const std::string& itemInstanceId);
  bool ApplyOpening(const std::string& itemInstanceId, const OpenEggResult& result);
  bool StartNextEgg(const std::string& itemInstanceId);

  Ref<IPushNotificationService> m_pushNotificationService;
  Ref<IUserDataParseService> m_userDataParseService;
  DESCRIBE(OpenEggService, PaidService, INJECTED(m_pushNotificationService, m_userDataParseService))
};
