#pragma once
#include "game/base/Contexts.h"

/// Creates and binds the menu's services, anew with each load of its scene.
class MenuServicesInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void BindAll(Injector& injector) override;
  void InjectAll(Injector& injector) override;
  COMPONENT(MenuServicesInstaller, InstallerBase)
};
