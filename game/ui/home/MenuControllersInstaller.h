#pragma once
#include "game/base/Contexts.h"

/// Creates and binds what the menu's buttons and its root call, anew with each load of the menu.
class MenuControllersInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  COMPONENT(MenuControllersInstaller, InstallerBase)
};
