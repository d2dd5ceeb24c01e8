#pragma once
#include "game/base/Contexts.h"

/// Creates the services for the player's monsters each time the menu loads.
class MonsterServicesInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  COMPONENT(MonsterServicesInstaller, InstallerBase)
};
