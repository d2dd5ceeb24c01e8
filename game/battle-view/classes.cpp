#include "game/battle-view/classes.h"

#include "engine/objects/Classes.h"
#include "game/battle-view/BattleTrainerLocator.h"
#include "game/battle-view/effects/ConfusionFX.h"
#include "game/battle-view/effects/ConnectedPrefabs.h"
#include "game/battle-view/effects/FXController.h"
#include "game/battle-view/effects/LookParts.h"
#include "game/battle-view/effects/MonsterFX.h"
#include "game/battle-view/effects/SkillVisuals.h"
#include "game/battle-view/hud/UIIngameManager.h"

void RegisterBattleView() {
  RegisterClasses<BattleCameraController, BattleCinematics, BattleMonsterView, BattleTrainerLocator, BattleView>();
  RegisterClasses<PooledEffect, SkillSign, BattleEffects, FXController, SkillFXData, InstaSkillFXData, MeleeSkillFXData,
                  ProjectileSkillFXData, BuffFXData>();
  RegisterClasses<BaseFX, SpawnSimplePrefabFX, BeamBody, ParticleToTarget, CopyMonsterSprite, SnapToGround,
                  AnimableCameraShake>();
  RegisterClasses<ColorChangeFX, FreezeAnimationFX, PlayAnimationFX, SetOutlineFX, SpriteScaleFX, CameraShakeFX, AutoCameraShake,
                  SpawnedPrefab_PlayAnimationFX>();
  RegisterClasses<EnergyBlastChargeVisuals, FuryChargeVisuals, FlameOceanVisuals, StampedeVisuals>();
  RegisterClasses<ConfusionPanel, ConfusionFX, ConfusionImageFX>();
  RegisterClasses<UIBar, UIBarDamageMarker, UICastBar, UIBuffIcon, UIMonsterPanel, UIDamageMarker, UIDamageInfoManager>();
  RegisterClasses<UIBattlePlayerInfoPanel, UIMonsterCounterPanel, UIEneryBar, UISkillButton, UITeamMonsterSlot, UITeamPopup,
                  UIPlayerHUD>();
  RegisterClasses<UIWaitingForPlayersCountdown, UICountdown, UIBattleTimer, UIConnectionIcon, UIDefeatReason, UIEndBattleScreen,
                  UIIngameManager>();
}
