#pragma once
#include "game/base/Contexts.h"
#include "game/figures/portraits/CharacterDataSaver.h"
#include "game/ui/home/HomeScreen/HomeScreenController.h"
#include "game/ui/home/MessageInbox.h"
#include "game/ui/home/ResidualChestsAutoOpener.h"

/// Creates what the menu's buttons and its root need each time the menu loads.
class MenuControllersInstaller : public InstallerBase {
 public:
  void CreateAll() override { Provide<HomeScreenController, ResidualChestsAutoOpener, MessageInbox, CharacterDataSaver>(); }
  COMPONENT(MenuControllersInstaller, InstallerBase)
};
