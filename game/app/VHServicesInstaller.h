#pragma once
#include "game/base/Contexts.h"

/// Creates and binds the services of the whole run.
class VHServicesInstaller : public InstallerBase {
 public:
  void BindAll(Injector& injector) override;
  COMPONENT(VHServicesInstaller, InstallerBase)
};
