#pragma once
#include "game/base/Contexts.h"

/// Creates the menu's services each time its scene is loaded.
class MenuServicesInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void BindAll(Injector& injector) override;
  COMPONENT(MenuServicesInstaller, InstallerBase)
};
