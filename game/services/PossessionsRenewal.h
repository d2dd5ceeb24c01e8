#pragma once
#include "game/contracts/IOnlineService.h"
#include "game/contracts/IRemoteTimeService.h"
#include "game/data/UserDataParseService.h"

/// Tells whether a balance has changed since: the answer to an earlier question may lack that, or hold it already.
class BalanceWatch : public Owner {
 public:
  explicit BalanceWatch(UserData& user) {
    user.OnVirtualCurrencyChangedEvent.Connect(this, [this](auto, auto) { hasChanged = true; });
  }
  bool hasChanged = false;
};

/// After an answer that doesn't fit what is known here: asks the backend what the player has, and the servers what time it is.
class PossessionsRenewal : public Owner {
 public:
  /// Also looks once more when the menu begins, if something was bought or won while it was loading.
  PossessionsRenewal();
  /// Without an answer to this either, the line is broken, and the game is told.
  Task<> Renew();

 private:
  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  Ref<IRemoteTimeService> m_timeService;
  Ref<IUserDataParseService> m_userDataParseService;
  DESCRIBE(PossessionsRenewal, Nothing, INJECTED(m_userData, m_onlineService, m_timeService, m_userDataParseService))
};
