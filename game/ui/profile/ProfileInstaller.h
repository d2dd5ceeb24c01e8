#pragma once
#include "game/base/Contexts.h"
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

/// Creates what the screens for the ranking, profiles, news and options need.
class ProfileInstaller : public InstallerBase {
 public:
  void CreateAll() override {
    Provide<Rankings, UserNameController, Account, ReportingManager>();
    Provide<UIPlayerProfileDataTask, UISingleNewPopupModel, UserAccountPopupData, UIReportingPopupModel,
            UIContentDownloadPopupModel>();
    Provide<PlayerProfileController, LeaderboardScreenController, OptionsPopupController, NewsPopupController>();
    Provide<RateUsController, ContentDownloadController>();
  }
  COMPONENT(ProfileInstaller, InstallerBase)
};
