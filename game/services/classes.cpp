#include "game/services/classes.h"

#include "engine/objects/Classes.h"
#include "game/services/chests/ChestServicesInstaller.h"
#include "game/services/commerce/CommerceInstaller.h"
#include "game/services/device/DeviceServicesInstaller.h"
#include "game/services/monsters/MonsterServicesInstaller.h"
#include "game/services/trainer/TrainerServicesInstaller.h"

void RegisterServicesClasses() {
  RegisterClasses<DeviceServicesInstaller, ChestServicesInstaller, CommerceInstaller, MonsterServicesInstaller,
                  TrainerServicesInstaller>();
}
