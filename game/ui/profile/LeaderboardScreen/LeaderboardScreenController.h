#pragma once
#include "game/data/UserData.h"
#include "game/ui/framework/screens/ScreenContracts.h"
#include "game/ui/profile/PlayerProfileScreen/PlayerProfileController.h"

/// Opens the profiles of players in the ranking.
class LeaderboardScreenController : public Owner {
 public:
  /// Opens the profile at once, and loads it meanwhile. Does nothing in the tutorial.
  void GoToPlayerProfile(const std::string& playerId);

 private:
  Ref<UserData> m_userData;
  Ref<PlayerProfileController> m_playerProfileController;
  Ref<UIPlayerProfileDataTask> m_playerProfileDataTask;
  Ref<IScreenManager> m_screenManager;
  DESCRIBE(LeaderboardScreenController, Nothing,
           INJECTED(m_userData, m_playerProfileController, m_playerProfileDataTask, m_screenManager))
};
