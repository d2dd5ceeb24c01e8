#pragma once
#include "game/contracts/IOnlineService.h"
#include "game/contracts/IRemoteTimeService.h"
#include "game/data/UserDataParseService.h"

/// After an answer that doesn't fit what is known here: asks the backend what the player has, and the servers what time it is.
class PossessionsRenewal : public Owner {
 public:
  /// Also looks once more when the menu begins, if something was bought or won while it was loading.
  PossessionsRenewal();
  /// Gives up without an answer.
  Task<> Renew();
  /// Tells the game that the line is broken: it begins anew, and asks for everything.
  static void GiveUp();

 private:
  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  Ref<IRemoteTimeService> m_timeService;
  Ref<IUserDataParseService> m_userDataParseService;
  DESCRIBE(PossessionsRenewal, Nothing, INJECTED(m_userData, m_onlineService, m_timeService, m_userDataParseService))
};
