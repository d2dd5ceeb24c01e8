#include "game/ui/trainer/TrainerInstaller.h"

#include "game/ui/trainer/shop/TrainerShop.h"

void TrainerInstaller::CreateAll() { Provide<TrainerShop>(); }
