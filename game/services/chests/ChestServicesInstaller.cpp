#include "game/services/chests/ChestServicesInstaller.h"

#include "game/services/chests/RewardedAdService.h"

void ChestServicesInstaller::CreateAll() {
  m_openChestService = Make<OpenChestService>();
  m_openEggService = Make<OpenEggService>();
}

void ChestServicesInstaller::BindAll(Injector& injector) {
  injector.Bind(m_openChestService);
  injector.Bind(m_openEggService);
  injector.Bind(&RewardedAdServiceHelper::Instance());
}

void ChestServicesInstaller::InjectAll(Injector& injector) {
  injector.Inject(*m_openChestService);
  injector.Inject(*m_openEggService);
  injector.Inject(RewardedAdServiceHelper::Instance());
}
