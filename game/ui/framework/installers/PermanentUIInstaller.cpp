#include "game/ui/framework/installers/PermanentUIInstaller.h"

#include "game/base/AudioManager.h"
#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/framework/layer/LoadingCover.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/layer/UserInteractionBlocking.h"
#include "game/ui/framework/screens/ScreenCache.h"

void PermanentUIInstaller::CreateAll() {
  Provide<ToastController, GenericDialogModel, GenericDialogController>();
  Keep(Make<ScreenCache>(&Keep(Make<UIResourceManager>())));
  Keep(Make<UserInteractionBlocking>()).Initialize();
  Keep(Make<LoadingCover>()).Initialize();
  m_permanentUIManager = &Keep(Make<PermanentUIManager>());
  m_permanentUIManager->Initialize();
  m_cameraToTextureBaker = MakePermanent<CameraToTextureBaker>("CameraToTextureBaker");
}

void PermanentUIInstaller::BindAll(Injector& injector) {
  InstallerBase::BindAll(injector);
  injector.Bind(&AudioManager::Instance());
  injector.Bind(&m_permanentUIManager->PopupManager());
  injector.Bind(&m_permanentUIManager->ScreenManager());
  injector.Bind(m_cameraToTextureBaker.Get());
}

void PermanentUIInstaller::InjectAll(Injector& injector) {
  InstallerBase::InjectAll(injector);
  injector.Inject(m_permanentUIManager->PopupManager());
}
