#pragma once
#include "game/base/Contexts.h"

/// Creates and binds what sells looks to trainers, anew with each load of the menu.
class TrainerServicesInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  COMPONENT(TrainerServicesInstaller, InstallerBase)
};
