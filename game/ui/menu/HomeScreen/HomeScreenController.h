#pragma once
#include "game/contracts/IFriendsService.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/data/UserData.h"

/// What the home screen's buttons do.
class HomeScreenController : public Owner {
 public:
  /// Looks for an opponent; nothing while the player is on the way into a battle.
  virtual void GoToBattle();
  void SetUserIgnoreBotsSetting(bool ignoreBots);
  bool GetUserIgnoreBotsSetting();

 private:
  Ref<UserData> m_userData;
  Ref<IFriendsService> m_friendsService;
  Ref<IMatchmakingService> m_matchmakingService;
  DESCRIBE(HomeScreenController, Nothing, INJECTED(m_userData, m_friendsService, m_matchmakingService))
};
