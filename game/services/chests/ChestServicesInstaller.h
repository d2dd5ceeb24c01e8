#pragma once
#include "game/base/Contexts.h"

/// Creates the services that open chests and eggs each time the menu loads. Only the service for advertisements lives for the
/// whole run.
class ChestServicesInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void BindAll(Injector& injector) override;
  void InjectAll(Injector& injector) override;
  COMPONENT(ChestServicesInstaller, InstallerBase)
};
