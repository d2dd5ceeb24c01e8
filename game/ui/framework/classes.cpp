#include "game/ui/framework/classes.h"

#include "engine/objects/Classes.h"
#include "game/ui/framework/installers/MenuInstallers.h"
#include "game/ui/framework/installers/PermanentUIInstaller.h"
#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/framework/layer/Scene.h"
#include "game/ui/framework/layer/StageFade.h"
#include "game/ui/framework/layer/StageFrame.h"
#include "game/ui/framework/layer/TooExpensivePopup.h"
#include "game/ui/framework/layer/Tooltips.h"
#include "game/ui/framework/lists/GridLayouts.h"
#include "game/ui/framework/lists/UIReusableList.h"
#include "game/ui/framework/models/GraphicIgnoreRaycast.h"
#include "game/ui/framework/registry/RegisterScreen.h"
#include "game/ui/framework/registry/ScreenStage.h"
#include "game/ui/framework/screens/HighlightWithCurrentScreen.h"
#include "game/ui/framework/screens/LockedWay.h"
#include "game/ui/framework/screens/OneCurrency.h"
#include "game/ui/framework/screens/ScreenAnimation.h"
#include "game/ui/framework/screens/ScreenManager.h"
#include "game/ui/framework/screens/ScreenOptimizer.h"
#include "game/ui/framework/screens/WholeScreen.h"
#include "game/ui/framework/unused/PlacingWidgets.h"
#include "game/ui/framework/unused/SelectionEffects.h"
#include "game/ui/framework/unused/UITabbedMenu.h"
#include "game/ui/framework/widgets/CustomButton.h"
#include "game/ui/framework/widgets/MovingEffects.h"
#include "game/ui/framework/widgets/SmallControls.h"
#include "game/ui/framework/widgets/UIAnimatedProgressBar.h"
#include "game/ui/framework/widgets/UICollectionElementPanel.h"
#include "game/ui/framework/widgets/UIDragBypass.h"
#include "game/ui/framework/widgets/UIFitInRect.h"
#include "game/ui/framework/widgets/UIParticlesToTarget.h"
#include "game/ui/framework/widgets/UIPriceSum.h"
#include "game/ui/framework/widgets/UIPriceTag.h"
#include "game/ui/framework/widgets/UITimeLeft.h"

void RegisterUiFramework() {
  RegisterScreen<UIGenericDialog>("GenericDialog");
  RegisterScreen<UITooExpensivePopup>("TooExpensivePopup");
  RegisterClasses<Screen, ScreenManager, ScreenNavigation, ScreenAnimation, ScreenOptimizer, ExternalReferences,
                  HighlightWithCurrentScreen, OneCurrency, WholeScreen, LockedWay, Clickable>();
  RegisterClasses<UserInteractionBlockingComponent, LoadingCoverComponent, CameraToTextureBaker, Scene, StageFade, StageFrame,
                  Toast, NetworkErrorBlackScreen, GraphicIgnoreRaycast>();
  RegisterClasses<CustomButton, CustomToggle, FXButton, FXSelectable, FXWindow, UIOpenDevConsole, UIOpenUrl, UIClickable,
                  UITabbedMenu, UISideMenu, UIAnimatedProgressBar, UITimeLeft, UIPriceTag, UIPriceSum>();
  RegisterClasses<UIWindowBase, CanvasCallbackManager, DynamicGridLayout, UIContentAwareGridLayout, UIClampSize, NonDrawingImage,
                  UIReusableList, UIFlexibleGridLayout, UIGridAutoResizeElements>();
  RegisterClasses<Tooltip, ShowTooltip, UIDragAndDrop, UIDragBypass, UICollectionElementPanel, UIOnClickBypass,
                  UIOnClickBypassSelective>();
  RegisterClasses<UIFitInRect, UIKeepCentered, UIKeepInScreen, UIScaleWithParent, UISetZ, UIMatchParentSize,
                  UISimpleContentFitter, UIAdjustPivotToSprite, UIExpandibleText, UIMoveTransformWithKeyboard>();
  RegisterClasses<UIEffectJumpAnimation, UIFlashBrilliantEffect, UIGreyScale_Tint, UIScrollAnimateShowContent, UIScrollImageUVs,
                  TweenTransformWithCurves, TweenXPos, LoadingEffect, UIParticlesToTarget>();
  RegisterClasses<PermanentUIInstaller, MenuUiInstaller, UiInstaller, UIModelInstaller, SampleInstaller>();
}
