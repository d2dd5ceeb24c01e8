#pragma once
#include "game/base/Contexts.h"

/// Creates and binds what the menu's buttons and its root call, anew with each load of the menu.
class MenuControllersInstaller : public InstallerBase {
 public:
  void BindAll(Injector& injector) override;

 private:
  std::vector<Owned<Owner>> m_controllers;
  COMPONENT(MenuControllersInstaller, InstallerBase)
};
