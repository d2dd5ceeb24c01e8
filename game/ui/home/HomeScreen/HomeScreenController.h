#pragma once
#include "game/contracts/IFriendsService.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/data/UserData.h"
#include "game/ui/home/MatchmakingScreen/MatchmakingScreenController.h"

/// Does what the home screen's buttons say.
class HomeScreenController : public Owner {
 public:
  /// Searches for an opponent. Does nothing if the player is already on the way into a battle.
  virtual void GoToBattle() { LookForBattle().Forget(); }
  void SetUserIgnoreBotsSetting(bool ignoreBots);
  bool GetUserIgnoreBotsSetting();

 private:
  Task<> LookForBattle();
  Ref<UserData> m_userData;
  Ref<IFriendsService> m_friendsService;
  Ref<IMatchmakingService> m_matchmakingService;
  Ref<MatchmakingScreenController> m_matchmakingScreenController;
  Ref<UIMatchmakingScreenModel> m_matchmakingScreenModel;
  DESCRIBE(HomeScreenController, Nothing,
           INJECTED(m_userData, m_friendsService, m_matchmakingService, m_matchmakingScreenController, m_matchmakingScreenModel))
};
