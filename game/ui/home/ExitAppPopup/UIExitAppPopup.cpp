#include "game/ui/home/ExitAppPopup/UIExitAppPopup.h"

#include "engine/device/App.h"
#include "engine/input/Input.h"

void UIExitAppPopup::OnUpdate(float) {
  if (!Keys(KeyCode::Escape).pressed) return;
  Ref<IScreen> screen = m_screenManager->CurrentScreen();
  if (object->Get<Canvas>()->enabled())
    Close();
  else if (screen && screen->Name() == "HomeScreen" && !m_popupManager->CurrentPopup())
    Open();
}

void UIExitAppPopup::OnConfirmExit() { App().Quit(); }
