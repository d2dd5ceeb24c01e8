#include "game/services/trainer/TrainerServicesInstaller.h"

#include "game/services/trainer/TrainerServices.h"

void TrainerServicesInstaller::CreateAll() { Provide<TrainerServices>(); }
