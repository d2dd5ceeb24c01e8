#include "game/ui/framework/classes.h"

#include "engine/objects/Classes.h"
#include "game/ui/framework/installers/MenuInstallers.h"
#include "game/ui/framework/installers/PermanentUIInstaller.h"
#include "game/ui/framework/layer/Scene.h"
#include "game/ui/framework/lists/GridLayouts.h"
#include "game/ui/framework/models/GraphicIgnoreRaycast.h"
#include "game/ui/framework/screens/HighlightWithCurrentScreen.h"
#include "game/ui/framework/screens/ScreenAnimation.h"
#include "game/ui/framework/screens/ScreenManager.h"
#include "game/ui/framework/screens/ScreenOptimizer.h"
#include "game/ui/framework/widgets/CustomButton.h"
#include "game/ui/framework/widgets/SelectionEffects.h"
#include "game/ui/framework/widgets/SmallControls.h"
#include "game/ui/framework/widgets/UITabbedMenu.h"

void RegisterUiFramework() {
  RegisterClasses<Screen, ScreenManager, ScreenNavigation, ScreenAnimation, ScreenOptimizer, ExternalReferences,
                  HighlightWithCurrentScreen, Clickable>();
  RegisterClasses<UserInteractionBlockingComponent, LoadingCoverComponent, CameraToTextureBaker, Scene, UIGenericDialog, Toast,
                  NetworkErrorBlackScreen, GraphicIgnoreRaycast>();
  RegisterClasses<CustomButton, CustomToggle, FXButton, FXSelectable, FXWindow, UIOpenDevConsole, UIOpenUrl, UIClickable,
                  UITabbedMenu, UISideMenu>();
  RegisterClasses<CanvasCallbackManager, DynamicGridLayout, UIContentAwareGridLayout, UIClampSize, NonDrawingImage>();
  RegisterClasses<PermanentUIInstaller, MenuUiInstaller, UiInstaller, UIModelInstaller>();
}
