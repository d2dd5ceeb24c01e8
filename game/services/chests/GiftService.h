#pragma once
#include "game/contracts/IGiftService.h"
#include "game/services/PaidService.h"

struct RequestDailychestResult;

class GiftService : public PaidService, public IGiftService {
 public:
  using Interfaces = Implements<IGiftService>;
  Task<bool> TakeStarter(int index) override;
  Task<bool> TakeDailyChests() override;
  Task<bool> TakeAddressGems(Vec3 place) override;

 private:
  /// False if one of the chests is unknown.
  bool AddDailyChests(const RequestDailychestResult& due);
  Ref<IUserDataParseService> m_userDataParseService;
  DESCRIBE(GiftService, PaidService, INJECTED(m_userDataParseService))
};
