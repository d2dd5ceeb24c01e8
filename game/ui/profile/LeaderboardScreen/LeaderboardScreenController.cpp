#include "game/ui/profile/LeaderboardScreen/LeaderboardScreenController.h"

void LeaderboardScreenController::GoToPlayerProfile(const std::string& playerId) {
  if (m_userData->IsInTheTutorial()) return;
  m_playerProfileDataTask->playerId = playerId;
  m_playerProfileDataTask->Task = m_playerProfileController->RetrievePlayerProfile(playerId);
  m_screenManager->GoToScreen("/PlayerProfileScreen").Forget();
}
