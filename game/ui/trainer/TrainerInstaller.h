#pragma once
#include "game/base/Contexts.h"

/// Creates and binds what the trainer's screens share.
class TrainerInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  COMPONENT(TrainerInstaller, InstallerBase)
};
