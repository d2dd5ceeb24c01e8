#include "game/ui/home/ExitAppPopup/UIExitAppPopup.h"

#include "engine/device/App.h"
#include "game/base/AudioManager.h"

void UIExitAppPopup::OnStart() {
  m_screenManager->OnBackAtFirstScreen.Connect(this, [this] { Open(); });
}

void UIExitAppPopup::OnOpened() { AudioManager::Instance().PlayOneShot("PopupOpen"); }
void UIExitAppPopup::OnClosed() { AudioManager::Instance().PlayOneShot("PopupClose"); }

void UIExitAppPopup::OnConfirmExit() { App().Quit(); }
