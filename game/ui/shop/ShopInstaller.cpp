#include "game/ui/shop/ShopInstaller.h"

#include "game/ui/shop/MonsterMallScreenController.h"

void ShopInstaller::CreateAll() { Provide<ShopConfirmationModel, ShopInformationModel, MonsterMallScreenController>(); }

void ShopInstaller::InjectAll(Injector& injector) {
  InstallerBase::InjectAll(injector);
  injector.Get<MonsterMallScreenController>()->Listen();
}
