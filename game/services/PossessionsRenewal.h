#pragma once
#include "game/contracts/IOnlineService.h"
#include "game/contracts/IRemoteTimeService.h"
#include "game/data/UserDataParseService.h"

/// Fetches again what the player has, and the servers' time. Services use this when the backend's answer doesn't fit the player's
/// data.
class PossessionsRenewal : public Owner {
 public:
  /// Also fetches it when the menu begins, if something was bought or won while the menu was loading. Whoever has asked for that
  /// before a restart is gone.
  PossessionsRenewal();
  /// If there is no answer in time, the game says that the connection is lost, and starts again, which fetches everything.
  Task<> Renew(double maxSeconds = longestWait);

 private:
  Task<> RenewWhenSettled();

  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  Ref<IRemoteTimeService> m_timeService;
  Ref<IUserDataParseService> m_userDataParseService;
  DESCRIBE(PossessionsRenewal, Nothing, INJECTED(m_userData, m_onlineService, m_timeService, m_userDataParseService))
};
