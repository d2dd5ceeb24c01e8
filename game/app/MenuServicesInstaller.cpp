#include "game/app/MenuServicesInstaller.h"

#include "game/contracts/IMonsterMallService.h"
#include "game/contracts/IRewardedAdService.h"
#include "game/data/NewsService.h"
#include "game/data/PlayerProfileService.h"
#include "game/data/UserDataParseService.h"

void MenuServicesInstaller::CreateAll() { Provide<NewsService, PlayerProfileService, UserDataParseService>(); }

void MenuServicesInstaller::BindAll(Injector& injector) {
  InstallerBase::BindAll(injector);
  injector.BindAs<IRewardedAdService>(nullptr);  // the menu has no such service unless another installer of the scene creates one
  injector.BindAs<IMonsterMallService>(nullptr);
}
