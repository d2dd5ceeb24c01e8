#include "game/ui/profile/ProfileInstaller.h"

#include "game/ui/profile/LeaderboardScreen/LeaderboardScreenController.h"
#include "game/ui/profile/LeaderboardScreen/Rankings.h"
#include "game/ui/profile/NewsPopup/NewsModel.h"
#include "game/ui/profile/PlayerNameScreen/PlayerNames.h"
#include "game/ui/profile/PlayerProfileScreen/PlayerProfileController.h"
#include "game/ui/profile/ReportingPopup/ReportFiles.h"
#include "game/ui/profile/UserAccountPopup/Account.h"
#include "game/ui/profile/UserAccountPopup/AccountModel.h"

void ProfileInstaller::CreateAll() {
  Provide<Rankings, PlayerNames, Account, ReportFiles>();
  Provide<UIPlayerProfileDataTask, UISingleNewPopupModel, UserAccountPopupData>();
  Provide<PlayerProfileController, LeaderboardScreenController>();
}
