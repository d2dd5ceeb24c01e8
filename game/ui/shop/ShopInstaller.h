#pragma once
#include "game/base/Contexts.h"
#include "game/ui/shop/MonsterMallScreenController.h"

/// Creates what the shops' screens need, and the controller that opens the mall.
class ShopInstaller : public InstallerBase {
 public:
  void CreateAll() override { Provide<ShopConfirmationModel, ShopInformationModel, MonsterMallScreenController>(); }
  void InitializeAll(Injector& injector) override { injector.Get<MonsterMallScreenController>()->Listen(); }
  COMPONENT(ShopInstaller, InstallerBase)
};
