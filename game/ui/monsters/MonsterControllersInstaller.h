#pragma once
#include "game/base/Contexts.h"
#include "game/ui/monsters/SkinPurchaseController.h"

/// Creates what several of the monsters' screens need.
class MonsterControllersInstaller : public InstallerBase {
 public:
  void CreateAll() override { Provide<SkinPurchaseController>(); }
  COMPONENT(MonsterControllersInstaller, InstallerBase)
};
