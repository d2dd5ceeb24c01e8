#pragma once
#include "game/contracts/IOnlineService.h"
#include "game/contracts/IRemoteTimeService.h"
#include "game/data/UserDataParseService.h"

/// After an answer that doesn't fit what is known here: asks the backend what the player has, and the servers what time it is.
class PossessionsRenewal : public Owner {
 public:
  /// Also looks once more when the menu begins, if something was bought or won while it was loading.
  PossessionsRenewal();
  /// Without an answer within that time it tells the game that the line is broken, which begins anew and asks for everything.
  Task<> Renew(double maxSeconds = longestWait);

 private:
  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  Ref<IRemoteTimeService> m_timeService;
  Ref<IUserDataParseService> m_userDataParseService;
  DESCRIBE(PossessionsRenewal, Nothing, INJECTED(m_userData, m_onlineService, m_timeService, m_userDataParseService))
};
