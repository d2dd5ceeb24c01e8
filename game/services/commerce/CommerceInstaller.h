#pragma once
#include "game/base/Contexts.h"
#include "game/contracts/IMonsterMallService.h"

/// Creates the mall's service each time the menu loads, and calls its Update() in each frame.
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
