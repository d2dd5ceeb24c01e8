#pragma once
#include "game/base/Contexts.h"

/// Creates what several of the trainer's screens need.
class TrainerInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  COMPONENT(TrainerInstaller, InstallerBase)
};
