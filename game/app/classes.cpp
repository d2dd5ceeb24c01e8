#include "game/app/classes.h"

#include "engine/objects/Classes.h"
#include "game/app/BootStrap.h"
#include "game/app/GameManager.h"
#include "game/app/LoadingAdvice.h"
#include "game/app/MenuServicesInstaller.h"
#include "game/app/SlowStart.h"
#include "game/app/UILoadingBar.h"
#include "game/app/VHServicesInstaller.h"
#include "game/app/console/ConsoleCommands.h"
#include "game/app/watchers/DisconnectionWatcher.h"
#include "game/app/watchers/GameStateWatcher.h"
#include "game/app/watchers/StuckInLoadScreenWatcher.h"
#include "game/backend/BackendServices.h"
#include "game/base/classes.h"
#include "game/battle-view/classes.h"
#include "game/battle/classes.h"
#include "game/contracts/GameServerMessages.h"
#include "game/data/classes.h"
#include "game/figures/classes.h"
#include "game/figures/monsters/classes.h"
#include "game/services/classes.h"
#include "game/tutorial/classes.h"
#include "game/ui/common/classes.h"
#include "game/ui/framework/classes.h"
#include "game/ui/home/classes.h"
#include "game/ui/monsters/classes.h"
#include "game/ui/profile/classes.h"
#include "game/ui/shop/classes.h"
#include "game/ui/social/classes.h"
#include "game/ui/trainer/classes.h"

void RegisterAppClasses() {
  RegisterClasses<BootStrap, GameManager, UILoadingBar, LoadingAdvice, SlowStart, VHServicesInstaller, MenuServicesInstaller,
                  DebugConsole, ConsoleCommands>();
  RegisterClasses<GameStateWatcher, DisconnectionWatcher, StuckInLoadScreenWatcher>();
}

void RegisterAllClasses() {
  RegisterBaseClasses();
  RegisterDataClasses();
  RegisterFigureClasses();
  RegisterUiFramework();
  RegisterServicesClasses();
  RegisterCommonUi();
  RegisterHomeClasses();
  RegisterMonsterScreens();
  RegisterProfileScreens();
  RegisterShopClasses();
  RegisterSocialClasses();
  RegisterTrainerScreens();
  RegisterMonsterFigures();
  RegisterBattleView();
  RegisterTutorial();
  RegisterAppClasses();
  RegisterGameServerMessages();
  RegisterBattleClasses();
  OfferBackendServices();
}
