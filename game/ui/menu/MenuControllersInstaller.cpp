#include "game/ui/menu/MenuControllersInstaller.h"

#include "game/figures/portraits/CharacterDataSaver.h"
#include "game/ui/menu/HomeScreen/HomeScreenController.h"
#include "game/ui/menu/MessageInbox.h"
#include "game/ui/menu/ResidualChestsAutoOpener.h"

void MenuControllersInstaller::CreateAll() {
  Provide<HomeScreenController, ResidualChestsAutoOpener, MessageInbox, CharacterDataSaver>();
}
