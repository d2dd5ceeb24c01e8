#include "game/services/chests/ChestServicesInstaller.h"

#include "game/services/chests/GiftService.h"
#include "game/services/chests/OpenChestService.h"
#include "game/services/chests/OpenEggService.h"
#include "game/services/chests/RewardedAdService.h"

void ChestServicesInstaller::CreateAll() { Provide<PossessionsRenewal, GiftService, OpenChestService, OpenEggService>(); }

void ChestServicesInstaller::BindAll(Injector& injector) {
  InstallerBase::BindAll(injector);
  injector.Bind(injector.Get<RewardedAdService>().Get());
}

void ChestServicesInstaller::InjectAll(Injector& injector) {
  InstallerBase::InjectAll(injector);
  injector.Inject(*injector.Get<RewardedAdService>());
}
