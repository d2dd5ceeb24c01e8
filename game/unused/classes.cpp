#include "game/unused/classes.h"

#include "engine/objects/Classes.h"
#include "game/unused/AudioHelps.h"
#include "game/unused/BeamSkillFXData.h"
#include "game/unused/ClickHelps.h"
#include "game/unused/ContentUpdater.h"
#include "game/unused/CrowdGenerator.h"
#include "game/unused/ForceCharacterLOD.h"
#include "game/unused/GridSizes.h"
#include "game/unused/LocateTrainerLookAtTarget.h"
#include "game/unused/LookSwitches.h"
#include "game/unused/MenuHelps.h"
#include "game/unused/ObjectEffects.h"
#include "game/unused/PlacingWidgets.h"
#include "game/unused/SelectionEffects.h"
#include "game/unused/SocialWidgets.h"
#include "game/unused/SpriteChangeFX.h"
#include "game/unused/TargetGroupTracker.h"
#include "game/unused/TimedEffects.h"
#include "game/unused/UICanvasBehaviour.h"
#include "game/unused/UITabbedMenu.h"
#include "game/unused/WaypointFollower.h"

void RegisterUnused() {
  RegisterClasses<AudioMixerFixer, AudioConfigurationWatcher, SelfDisable, PlayAnimOnEnable, OrbShadowFX, SuperOrbShadowFX,
                  MonsterShadowFX, EnsureSingleInstance, ScreenInitializer, ShaderTimeSetter, AnimateUV, AutoCleanParticles,
                  CrowdGenerator, Waypoint, WaypointFollower, ContentUpdateBehaviour, BeamSkillFXData, SpriteChangeFX>();
  RegisterClasses<ForceCharacterLOD, LocateTrainerLookAtTarget, AutoSetFrontBackSprite, MaterialColorMultiply, ChangeColor,
                  CameraPivot, TargetGroupTracker>();
  RegisterClasses<UITabbedMenu, UISideMenu, FXButton, FXSelectable, FXWindow, UIOpenUrl, UIOnClickBypass,
                  UIOnClickBypassSelective, UIClickable, NonDrawingImage, CanvasCallbackManager, DynamicGridLayout,
                  UIGridAutoResizeElements, ShowPopup, UIUpdateButton, UISkillPreviewIcon, LocalizedText, UIFloatingCounter,
                  UISocialNotification>();
  RegisterClasses<UIKeepCentered, UIKeepInScreen, UIScaleWithParent, UISetZ, UIMatchParentSize, UIClampSize,
                  UISimpleContentFitter, UIAdjustPivotToSprite, UIExpandibleText, UIMoveTransformWithKeyboard>();
  RegisterClasses<UIFlashBrilliantEffect, UIGreyScale_Tint, UIScrollAnimateShowContent, UIScrollImageUVs,
                  TweenTransformWithCurves, TweenXPos>();
}
