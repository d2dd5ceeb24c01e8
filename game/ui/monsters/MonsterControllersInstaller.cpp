#include "game/ui/monsters/MonsterControllersInstaller.h"

#include "game/ui/monsters/SkinPurchaseController.h"

void MonsterControllersInstaller::CreateAll() { Provide<SkinPurchaseController>(); }
