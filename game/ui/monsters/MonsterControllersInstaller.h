#pragma once
#include "game/base/Contexts.h"

/// Creates and binds what the monsters' screens share.
class MonsterControllersInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  COMPONENT(MonsterControllersInstaller, InstallerBase)
};
