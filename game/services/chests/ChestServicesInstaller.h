#pragma once
#include "game/base/Contexts.h"
#include "game/services/chests/OpenChestService.h"
#include "game/services/chests/OpenEggService.h"

/// Creates and binds what opens chests and eggs, anew with each load of the menu; advertisements' chests stay for the run.
class ChestServicesInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void BindAll(Injector& injector) override;
  void InjectAll(Injector& injector) override;

 private:
  Owned<OpenChestService> m_openChestService;
  Owned<OpenEggService> m_openEggService;
  COMPONENT(ChestServicesInstaller, InstallerBase)
};
