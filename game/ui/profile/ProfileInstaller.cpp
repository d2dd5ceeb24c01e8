#include "game/ui/profile/ProfileInstaller.h"

#include "game/ui/profile/ContentDownloadPopup/ContentDownloadController.h"
#include "game/ui/profile/LeaderboardScreen/LeaderboardScreenController.h"
#include "game/ui/profile/LeaderboardScreen/Rankings.h"
#include "game/ui/profile/NewsPopup/NewsPopupController.h"
#include "game/ui/profile/OptionsPopup/OptionsPopupController.h"
#include "game/ui/profile/PlayerNameScreen/UserNameController.h"
#include "game/ui/profile/PlayerProfileScreen/PlayerProfileController.h"
#include "game/ui/profile/RateUsPopup/RateUsController.h"
#include "game/ui/profile/ReportingPopup/ReportingManager.h"
#include "game/ui/profile/UserAccountPopup/Account.h"

void ProfileInstaller::CreateAll() {
  Provide<Rankings, UserNameController, Account, ReportingManager>();
  Provide<UIPlayerProfileDataTask, UISingleNewPopupModel, UserAccountPopupData, UIReportingPopupModel,
          UIContentDownloadPopupModel>();
  Provide<PlayerProfileController, LeaderboardScreenController, OptionsPopupController, NewsPopupController>();
  Provide<RateUsController, ContentDownloadController>();
}
