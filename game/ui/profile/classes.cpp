#include "game/ui/profile/classes.h"

#include "game/ui/framework/registry/RegisterScreen.h"
#include "game/ui/profile/ContactPopup/UIContactPopup.h"
#include "game/ui/profile/ContentDownloadPopup/UIContentDownloadPopup.h"
#include "game/ui/profile/LanguageSelectPopup/UILanguageSelectPopup.h"
#include "game/ui/profile/LeaderboardScreen/UILeaderBoardReusableList.h"
#include "game/ui/profile/LeaderboardScreen/UILeaderboardPopUp.h"
#include "game/ui/profile/NewsPopup/UINewsPopup.h"
#include "game/ui/profile/OptionsPopup/UIOptionsPopup.h"
#include "game/ui/profile/PlayerNameScreen/UIPlayerNameScreen.h"
#include "game/ui/profile/PlayerProfileScreen/UIPlayerProfileScreen.h"
#include "game/ui/profile/PlayerSkinPopup/UIPlayerSkinPopup.h"
#include "game/ui/profile/PrivacyPopup/UIPrivacyPopup.h"
#include "game/ui/profile/ProfileInstaller.h"
#include "game/ui/profile/RankRoadPopup/UIRankRoadPopup.h"
#include "game/ui/profile/RateUsPopup/RateUsManager.h"
#include "game/ui/profile/RateUsPopup/UIRateUsPopup.h"
#include "game/ui/profile/RateUsPopup/UIRateUsPopup_NativeDialog.h"
#include "game/ui/profile/ReportingPopup/UIReportingPopup.h"
#include "game/ui/profile/ReportingPopup/UIReportingWays.h"
#include "game/ui/profile/UserAccountPopup/AccountForm.h"
#include "game/ui/profile/UserAccountPopup/UIUserAccountPopup.h"

void RegisterProfileScreens() {
  RegisterClasses<ProfileInstaller, RateUsManager, UIReportingWays, RankStep, UIAccountRecovery,  // has no field for a password
                  UILeaderboardPlayerEntry, UILeaderboardArenaEntry, UIHallOfFameEntry>();
  RegisterTopScreen<UILeaderboardPopUp, UILeaderboardTabButton, PodiumPlace, UILeaderBoardReusableList, UIHallOfFameScrollList>(
      "LeaderboardScreen");
  RegisterTopScreen<UIPlayerProfileScreen, ProfileMonster, TrainerTurn>("PlayerProfileScreen");
  RegisterScreen<UIRankRoadPopup, UIRankDefinitionRow>("RankRoadPopup");
  RegisterScreen<UINewsPopup, UINewsScrollController, UISingleNewPanel>("NewsPopup");
  RegisterScreen<UISingleNewPopup>("SingleNewPopup");
  RegisterScreen<UIOptionsPopup>("OptionsPopup");
  RegisterScreen<UIUserAccountPopup, UILoginPopup, UIRegisterPopup>("UserAccountPopup");
  RegisterScreen<UIPlayerNameScreen>("PlayerNameScreen");
  RegisterScreen<UIPlayerSkinPopup>("PlayerSkinPopup");
  RegisterScreen<UIReportingPopup>("ReportingPopup");
  RegisterScreen<UILanguageSelectPopup, UILanguageButtonEntry>("LanguageSelectPopup");
  RegisterScreen<UIPrivacyPopup>("PrivacyPopup");
  RegisterScreen<UIContactPopup>("ContactPopup");
  RegisterScreen<Screen>("CreditsPopup");
  RegisterScreen<UIRateUsPopup>("RateUsPopup");
  RegisterScreen<UIRateUsPopup_NativeDialog>("RateUsPopup_NativeDialog");
  RegisterScreen<UIContentDownloadPopup>("ContentDownloadPopup");
}
