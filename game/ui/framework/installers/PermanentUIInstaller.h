#pragma once
#include "game/base/Contexts.h"
#include "game/ui/framework/layer/CameraToTextureBaker.h"
#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/framework/layer/LoadingCover.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/layer/UserInteractionBlocking.h"
#include "game/ui/framework/screens/ScreenCache.h"

/// Creates the interface that all scenes have above them. It belongs to the project's context, after the services.
class PermanentUIInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void BindAll(Injector& injector) override;
  void InjectAll(Injector& injector) override;

 private:
  Owned<ToastController> m_toastController;
  Owned<GenericDialogModel> m_genericDialogModel;
  Owned<GenericDialogController> m_genericDialogController;
  Owned<UIResourceManager> m_UIResourceManager;
  Owned<ScreenCache> m_screenCache;
  Owned<UserInteractionBlocking> m_userInteractionBlocking;
  Owned<LoadingCover> m_loadingCover;
  Owned<PermanentUIManager> m_permanentUIManager;
  Ref<CameraToTextureBaker> m_cameraToTextureBaker;
  COMPONENT(PermanentUIInstaller, InstallerBase)
};
