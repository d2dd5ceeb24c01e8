#pragma once
#include "game/base/Contexts.h"

/// Creates what several of the monsters' screens need.
class MonsterControllersInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  COMPONENT(MonsterControllersInstaller, InstallerBase)
};
