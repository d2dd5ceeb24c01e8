#include "game/services/classes.h"

#include "engine/objects/Classes.h"
#include "game/services/chests/ChestServicesInstaller.h"
#include "game/services/commerce/CommerceInstaller.h"
#include "game/services/device/DeviceServicesInstaller.h"
#include "game/services/monsters/MonsterServicesInstaller.h"

void RegisterServicesClasses() {
  RegisterClasses<DeviceServicesInstaller, ChestServicesInstaller, CommerceInstaller, MonsterServicesInstaller>();
}
