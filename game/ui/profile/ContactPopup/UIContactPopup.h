#pragma once
#include "game/base/GameConfig.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/screens/Screen.h"

/// Has links to the game's community.
class UIContactPopup : public Screen {
 public:
  void GoToDiscord() { Visit(GameConfig::DISCORD_URL); }
  void OpenInstagram() { Visit(GameConfig::INSTAGRAM_URL); }
  void OpenFacebook() { Visit(GameConfig::FACEBOOK_URL); }
  void OpenTwitter() { Visit(GameConfig::TWITTER_URL); }

 private:
  /// If the address is empty, the page doesn't exist yet, and a toast says so.
  void Visit(const std::string& address);
  Ref<ToastController> m_toasts;
  COMPONENT(UIContactPopup, Screen, INJECTED(m_toasts) CALLS(GoToDiscord, OpenInstagram, OpenFacebook, OpenTwitter))
};
