#include "game/ui/framework/installers/PermanentUIInstaller.h"

#include "game/base/AudioManager.h"

void PermanentUIInstaller::CreateAll() {
  m_toastController = Make<ToastController>();
  m_genericDialogModel = Make<GenericDialogModel>();
  m_genericDialogController = Make<GenericDialogController>();
  m_UIResourceManager = Make<UIResourceManager>();
  m_screenCache = Make<ScreenCache>(m_UIResourceManager);
  m_userInteractionBlocking = Make<UserInteractionBlocking>();
  m_userInteractionBlocking->Initialize();
  m_loadingCover = Make<LoadingCover>();
  m_loadingCover->Initialize();
  m_permanentUIManager = Make<PermanentUIManager>();
  m_permanentUIManager->Initialize();
  m_cameraToTextureBaker = MakePermanent<CameraToTextureBaker>("CameraToTextureBaker");
}

void PermanentUIInstaller::BindAll(Injector& injector) {
  injector.Bind(&AudioManager::Instance());
  injector.Bind(m_genericDialogModel);
  injector.Bind(m_genericDialogController);
  injector.Bind(m_toastController);
  injector.Bind(m_UIResourceManager);
  injector.Bind(m_userInteractionBlocking);
  injector.Bind(m_screenCache);
  injector.Bind(m_permanentUIManager);
  injector.Bind(&m_permanentUIManager->PopupManager());
  injector.Bind(&m_permanentUIManager->ScreenManager());
  injector.Bind(m_cameraToTextureBaker.Get());
  injector.Bind(m_loadingCover);
}

void PermanentUIInstaller::InjectAll(Injector& injector) {
  injector.Inject(*m_genericDialogController);
  injector.Inject(m_permanentUIManager->PopupManager());
}
