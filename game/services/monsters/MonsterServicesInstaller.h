#pragma once
#include "game/base/Contexts.h"

/// Creates and binds what lets the player's monsters grow, anew with each load of the menu.
class MonsterServicesInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  COMPONENT(MonsterServicesInstaller, InstallerBase)
};
