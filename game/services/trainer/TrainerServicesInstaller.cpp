#include "game/services/trainer/TrainerServicesInstaller.h"

#include "game/services/trainer/OutfitUploads.h"
#include "game/services/trainer/TrainerServices.h"

void TrainerServicesInstaller::CreateAll() { Provide<TrainerServices, OutfitUploads>(); }
