#include "game/app/classes.h"

#include "engine/objects/Classes.h"
#include "game/app/BootStrap.h"
#include "game/app/GameManager.h"
#include "game/app/UILoadingBar.h"
#include "game/app/VHServicesInstaller.h"
#include "game/app/console/ConsoleCommands.h"

void RegisterAppClasses() {
  RegisterClasses<BootStrap, GameManager, UILoadingBar, VHServicesInstaller, DebugConsole, ConsoleCommands>();
}
