#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IRemoteTimeService.h"
#include "game/contracts/ISocialClientService.h"

/// Asks the social server for the time.
class SocialServerRemoteTimeService : public Owner, public IRemoteTimeService {
 public:
  using Interfaces = Implements<IRemoteTimeService>;
  Task<DateTime> RequestUtcTime() override { return m_socialClientService->RequestUtcServerTime(); }

 private:
  Ref<ISocialClientService> m_socialClientService;
  DESCRIBE(SocialServerRemoteTimeService, Nothing, INJECTED(m_socialClientService))
};
