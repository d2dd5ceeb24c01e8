#pragma once
#include "game/base/Contexts.h"

/// Creates stand-ins for the services that a phone has and this computer hasn't.
class DeviceServicesInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void InitializeAll(Injector& injector) override;
  COMPONENT(DeviceServicesInstaller, InstallerBase)
};
