#include "game/ui/home/classes.h"

#include "game/ui/framework/registry/RegisterScreen.h"
#include "game/ui/home/ChestActionsPopup/UIChestActionsPopup.h"
#include "game/ui/home/ChestOpenWindow/UIChestOpenWindow.h"
#include "game/ui/home/ContainerPopup/UIContainerActions.h"
#include "game/ui/home/EggActionsPopup/UIEggActionsPopup.h"
#include "game/ui/home/EggHatchWindow/UIEggOpeningWindow.h"
#include "game/ui/home/ExitAppPopup/UIExitAppPopup.h"
#include "game/ui/home/HomeScreen/KoFxProcessor.h"
#include "game/ui/home/HomeScreen/UIPlayerHeader.h"
#include "game/ui/home/HomeScreen/UITutorialProgressPanel.h"
#include "game/ui/home/HomeScreen/UiHomeScreen.h"
#include "game/ui/home/MatchmakingScreen/MatchmakingInstaller.h"
#include "game/ui/home/MatchmakingScreen/UIMatchmakingScreen.h"
#include "game/ui/home/MenuControllersInstaller.h"
#include "game/ui/home/SeasonRewardPopup/UISeasonRewardPopup.h"
#include "game/ui/home/UIClientOffline.h"
#include "game/ui/home/UIPermanentCanvas.h"

void RegisterHomeClasses() {
  RegisterClasses<UIClientOffline, MenuControllersInstaller, ChestController, MatchmakingInstaller, UIContainerActions,
                  UIExitAppPopup, UIPermanentCanvas>();
  RegisterScreen<UIMatchmakingScreen, UIMatchmakingTrainer>("MatchmakingScreen");
  RegisterScreen<UIMatchmakingScreen, UIMatchmakingTrainer>("TutorialMatchmakingScreen");
  RegisterScreen<UIChestActionsPopup>("ChestActionsPopup");
  RegisterScreen<UIChestOpenWindow>("ChestOpenWindow");
  RegisterScreen<UIEggActionsPopup>("EggActionsPopup");
  RegisterScreen<UIEggOpeningWindow>("EggHatchWindow");
  RegisterScreen<UISeasonRewardPopup>("SeasonRewardPopup");
  RegisterTopScreen<UiHomeScreen, UIChestSlot, UIEggSlot, UIAdChestSlot, UIDailyChestPanel, KoFxProcessor, HomeLandscape,
                    UIPlayerHeader, UITutorialProgressPanel>("HomeScreen");
}
