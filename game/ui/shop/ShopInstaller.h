#pragma once
#include "game/base/Contexts.h"

/// Creates and binds what the shops' screens read, and the way into the mall.
class ShopInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void InjectAll(Injector& injector) override;
  COMPONENT(ShopInstaller, InstallerBase)
};
