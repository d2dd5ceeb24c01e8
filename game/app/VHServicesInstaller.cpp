#include "game/app/VHServicesInstaller.h"

#include "game/contracts/IMatchmakingService.h"

void VHServicesInstaller::BindAll(Injector& injector) { injector.BindAs<IMatchmakingService>(nullptr); }
