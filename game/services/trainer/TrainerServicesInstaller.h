#pragma once
#include "game/base/Contexts.h"
#include "game/services/trainer/TrainerServices.h"

/// Creates the service that sells looks for trainers each time the menu loads.
class TrainerServicesInstaller : public InstallerBase {
 public:
  void CreateAll() override { Provide<TrainerServices>(); }
  COMPONENT(TrainerServicesInstaller, InstallerBase)
};
