#include "game/services/commerce/CommerceInstaller.h"

#include "game/services/commerce/MonsterMallService.h"

void CommerceInstaller::CreateAll() { Provide<MonsterMallService>(); }

void CommerceInstaller::InjectAll(Injector& injector) {
  InstallerBase::InjectAll(injector);
  m_mall = injector.Get<IMonsterMallService>();
}
