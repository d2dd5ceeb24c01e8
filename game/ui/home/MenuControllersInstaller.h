#pragma once
#include "game/base/Contexts.h"

/// Creates what the menu's buttons and its root need each time the menu loads.
class MenuControllersInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  COMPONENT(MenuControllersInstaller, InstallerBase)
};
