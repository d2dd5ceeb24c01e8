#pragma once
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/screens/Screen.h"

/// The ways to the game's community.
class UIContactPopup : public Screen {
 public:
  void GoToDiscord() { Visit(""); }
  void OpenInstagram() { Visit(""); }
  void OpenFacebook() { Visit(""); }
  void OpenTwitter() { Visit(""); }

 private:
  /// Without an address the page doesn't exist yet, and the player is told so.
  void Visit(const std::string& address);
  Ref<ToastController> m_toasts;
  COMPONENT(UIContactPopup, Screen, INJECTED(m_toasts) CALLS(GoToDiscord, OpenInstagram, OpenFacebook, OpenTwitter))
};
