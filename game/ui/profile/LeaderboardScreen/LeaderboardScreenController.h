#pragma once
#include "game/data/UserData.h"
#include "game/ui/framework/screens/ScreenContracts.h"
#include "game/ui/profile/PlayerProfileScreen/PlayerProfileController.h"

/// Leads from the ranking to its players.
class LeaderboardScreenController : public Owner {
 public:
  /// Opens the profile, which is fetched meanwhile. Does nothing in the tutorial.
  void GoToPlayerProfile(const std::string& playerId);

 private:
  Ref<UserData> m_userData;
  Ref<PlayerProfileController> m_playerProfileController;
  Ref<UIPlayerProfileDataTask> m_playerProfileDataTask;
  Ref<IScreenManager> m_screenManager;
  DESCRIBE(LeaderboardScreenController, Nothing,
           INJECTED(m_userData, m_playerProfileController, m_playerProfileDataTask, m_screenManager))
};
