#include "game/ui/framework/classes.h"

#include "engine/objects/Classes.h"
#include "engine/ui/driver/Driver.h"
#include "game/ui/framework/installers/MenuInstallers.h"
#include "game/ui/framework/installers/PermanentUIInstaller.h"
#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/framework/layer/LoadingCover.h"
#include "game/ui/framework/layer/NetworkErrorBlackScreen.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/layer/Tooltips.h"
#include "game/ui/framework/layer/UserInteractionBlocking.h"
#include "game/ui/framework/lists/GridLayouts.h"
#include "game/ui/framework/lists/UIReusableList.h"
#include "game/ui/framework/prices/TooExpensivePopup.h"
#include "game/ui/framework/prices/UIPriceSum.h"
#include "game/ui/framework/prices/UIPriceTag.h"
#include "game/ui/framework/registry/RegisterScreen.h"
#include "game/ui/framework/screens/HighlightWithCurrentScreen.h"
#include "game/ui/framework/screens/ScreenAnimation.h"
#include "game/ui/framework/screens/ScreenManager.h"
#include "game/ui/framework/screens/ScreenOptimizer.h"
#include "game/ui/framework/screens/ShownCounters.h"
#include "game/ui/framework/screens/WholeScreen.h"
#include "game/ui/framework/stages/Scene.h"
#include "game/ui/framework/stages/StageFade.h"
#include "game/ui/framework/stages/StageFrame.h"
#include "game/ui/framework/widgets/CustomButton.h"
#include "game/ui/framework/widgets/GraphicIgnoreRaycast.h"
#include "game/ui/framework/widgets/MovingEffects.h"
#include "game/ui/framework/widgets/SmallControls.h"
#include "game/ui/framework/widgets/UIAnimatedProgressBar.h"
#include "game/ui/framework/widgets/UICollectionElementPanel.h"
#include "game/ui/framework/widgets/UIDragBypass.h"
#include "game/ui/framework/widgets/UIFitInRect.h"
#include "game/ui/framework/widgets/UIParticlesToTarget.h"
#include "game/ui/framework/widgets/UITimeLeft.h"
#include "game/ui/framework/widgets/UIWindowBase.h"

void RegisterUiFramework() {
  DriveChecks()["screens"] = UnopenedScreens;
  RegisterScreen<UIGenericDialog>("GenericDialog");
  RegisterScreen<UITooExpensivePopup>("TooExpensivePopup");
  RegisterClasses<Screen, ScreenManager, ScreenNavigation, ScreenAnimation, ScreenOptimizer, ExternalReferences,
                  HighlightWithCurrentScreen, ShownCounters, WholeScreen>();
  RegisterClasses<UserInteractionBlockingComponent, LoadingCoverComponent, CameraToTextureBaker, Scene, StageFade, StageFrame,
                  Toast, NetworkErrorBlackScreen, GraphicIgnoreRaycast>();
  RegisterClasses<CustomButton, CustomToggle, SliderTicks, Clickable, UIOpenDevConsole, UIWindowBase, UIAnimatedProgressBar,
                  UITimeLeft, UIPriceTag, UIPriceSum>();
  RegisterClasses<UIReusableList, UIContentAwareGridLayout, UIFlexibleGridLayout>();
  RegisterClasses<Tooltip, ShowTooltip, UIDragAndDrop, UIDragBypass, UICollectionElementPanel>();
  RegisterClasses<UIFitInRect, UIEffectJumpAnimation, LoadingEffect, UIParticlesToTarget>();
  RegisterClasses<PermanentUIInstaller, MenuUiInstaller, UiInstaller, UIModelInstaller>();
}
