#include "game/ui/menu/classes.h"

#include "game/ui/framework/registry/RegisterScreen.h"
#include "game/ui/menu/ChestActionsPopup/UIChestActionsPopup.h"
#include "game/ui/menu/ChestOpenWindow/UIChestOpenWindow.h"
#include "game/ui/menu/ContainerPopup/UIContainerActions.h"
#include "game/ui/menu/EggActionsPopup/UIEggActionsPopup.h"
#include "game/ui/menu/EggHatchWindow/UIEggOpeningWindow.h"
#include "game/ui/menu/HomeScreen/UIPlayerHeader.h"
#include "game/ui/menu/HomeScreen/UITutorialProgressPanel.h"
#include "game/ui/menu/HomeScreen/UiHomeScreen.h"
#include "game/ui/menu/MatchmakingScreen/MatchmakingInstaller.h"
#include "game/ui/menu/MenuControllersInstaller.h"
#include "game/ui/menu/MenuSamples.h"
#include "game/ui/menu/SeasonRewardPopup/UISeasonRewardPopup.h"
#include "game/ui/menu/UIClientOffline.h"
#include "game/ui/menu/UISeasonTimerText.h"
#include "game/ui/menu/effects/CurrencyFxProcessor.h"
#include "game/ui/menu/effects/KoFxProcessor.h"
#include "game/ui/menu/effects/RewardQueueListener.h"
#include "game/ui/menu/widgets/MenuWidgets.h"
#include "game/ui/menu/widgets/UIExitAppPopup.h"
#include "game/ui/menu/widgets/UIPermanentCanvas.h"

void RegisterMatchmakingScreen();

void RegisterMenuClasses() {
  RegisterClasses<UIClientOffline, MenuControllersInstaller, UISeasonTimerText, UICurrencyCounter, CurrencyFxProcessor,
                  RewardQueueListener, ChestController, MatchmakingInstaller, UIContainerActions>();
  RegisterMatchmakingScreen();
  RegisterClasses<ShowPopup, UIPopupClose, LinkOpener, UIUpdateButton, UIVersionText, UIPerformanceStats, UISkillPreviewIcon,
                  UIPermanentCanvas, UIExitAppPopup>();
  RegisterScreen<UIChestActionsPopup>("ChestActionsPopup", SampleChestActions);
  RegisterScreen<UIChestOpenWindow>("ChestOpenWindow", SampleChestOpening);
  RegisterScreen<UIEggActionsPopup>("EggActionsPopup", SampleEggActions);
  RegisterScreen<UIEggOpeningWindow>("EggHatchWindow", SampleEggHatching);
  RegisterScreen<UISeasonRewardPopup>("SeasonRewardPopup", SampleSeasonReward);
  RegisterScreen<UiHomeScreen, UIChestSlot, UIEggSlot, UIAdChestSlot, UIDailyChestPanel, KoFxProcessor, HomeStage, UIPlayerHeader,
                 UITutorialProgressPanel>("HomeScreen", SampleHome);
}
