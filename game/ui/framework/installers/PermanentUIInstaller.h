#pragma once
#include "game/base/Contexts.h"
#include "game/ui/framework/layer/CameraToTextureBaker.h"
#include "game/ui/framework/layer/PermanentUIManager.h"

/// Creates the interface that all scenes have above them. It belongs to the project's context, after the services.
class PermanentUIInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void BindAll(Injector& injector) override;
  void InjectAll(Injector& injector) override;

 private:
  Ref<PermanentUIManager> m_permanentUIManager;
  Ref<CameraToTextureBaker> m_cameraToTextureBaker;
  COMPONENT(PermanentUIInstaller, InstallerBase)
};
