#include "game/battle-view/classes.h"

#include "engine/objects/Classes.h"
#include "game/battle-view/BattleTrainerLocator.h"
#include "game/battle-view/effects/FXController.h"
#include "game/battle-view/hud/UIIngameManager.h"

void RegisterBattleView() {
  RegisterClasses<BattleCameraController, BattleCinematics, BattleMonsterView, BattleTrainerLocator, FXController, BattleView>();
  RegisterClasses<UIBar, UIBarDamageMarker, UICastBar, UIBuffIcon, UIMonsterPanel, UIDamageMarker, UIDamageInfoManager>();
  RegisterClasses<UIBattlePlayerInfoPanel, UIMonsterCounterPanel, UIEneryBar, UISkillButton, UITeamMonsterSlot, UITeamPopup,
                  UIPlayerHUD>();
  RegisterClasses<UIWaitingForPlayersCountdown, UICountdown, UIBattleTimer, UIConnectionIcon, UIEndBattleScreen,
                  UIIngameManager>();
}
