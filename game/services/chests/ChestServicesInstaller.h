#pragma once
#include "game/base/Contexts.h"

/// Creates and binds what opens chests and eggs, anew with each load of the menu; advertisements' chests stay for the run.
class ChestServicesInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void BindAll(Injector& injector) override;
  void InjectAll(Injector& injector) override;
  COMPONENT(ChestServicesInstaller, InstallerBase)
};
