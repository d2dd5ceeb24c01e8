#pragma once
#include "game/base/Contexts.h"
#include "game/ui/trainer/shop/TrainerShop.h"

/// Creates what several of the trainer's screens need.
class TrainerInstaller : public InstallerBase {
 public:
  void CreateAll() override { Provide<TrainerShop>(); }
  COMPONENT(TrainerInstaller, InstallerBase)
};
