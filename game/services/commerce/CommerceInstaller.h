#pragma once
#include "game/base/Contexts.h"
#include "game/contracts/IMonsterMallService.h"

/// Creates and binds the mall's service, anew with each load of the menu, and lets it look for goods whose time is over.
class CommerceInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void InjectAll(Injector& injector) override;

 protected:
  void OnUpdate(float) override { m_mall->Update(); }

 private:
  Ref<IMonsterMallService> m_mall;
  COMPONENT(CommerceInstaller, InstallerBase)
};
