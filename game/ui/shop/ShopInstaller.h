#pragma once
#include "game/base/Contexts.h"

/// Creates what the shops' screens need, and the controller that opens the mall.
class ShopInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void InjectAll(Injector& injector) override;
  COMPONENT(ShopInstaller, InstallerBase)
};
