#include "game/ui/home/MenuControllersInstaller.h"

#include "game/figures/portraits/CharacterDataSaver.h"
#include "game/ui/home/HomeScreen/HomeScreenController.h"
#include "game/ui/home/MessageInbox.h"
#include "game/ui/home/ResidualChestsAutoOpener.h"

void MenuControllersInstaller::CreateAll() {
  Provide<HomeScreenController, ResidualChestsAutoOpener, MessageInbox, CharacterDataSaver>();
}
