#pragma once
#include "engine/ui/controls/Button.h"
#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/screens/Screen.h"

/// Says what the game tells analytics services, and lets the player end that for ever.
class UIPrivacyPopup : public Screen {
 public:
  void OptOutOnClick();

 protected:
  Task<> OnOpen() override;

 private:
  void OnOptedOut();
  void UpdateOptOutButtonState();
  Ref<Button> m_optOutButton;
  Ref<Object> m_done;  // replaces the button afterwards
  Ref<GenericDialogController> m_dialogController;
  Ref<ToastController> m_toastController;
  COMPONENT(UIPrivacyPopup, Screen,
            FIELDS(m_optOutButton, m_done) INJECTED(m_dialogController, m_toastController) CALLS(OptOutOnClick))
};
