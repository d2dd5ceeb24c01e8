#include "game/ui/home/ExitAppPopup/UIExitAppPopup.h"

#include "engine/device/App.h"

void UIExitAppPopup::OnStart() {
  m_screenManager->OnBackAtFirstScreen.Connect(this, [this] { Open(); });
}

void UIExitAppPopup::OnConfirmExit() { App().Quit(); }
