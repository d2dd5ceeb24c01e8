#include "game/ui/framework/registry/ScreenRegistry.h"

#include <algorithm>

std::vector<RegisteredScreen>& RegisteredScreens() {
  static std::vector<RegisteredScreen> screens;
  return screens;
}

const RegisteredScreen* FindScreen(std::string_view address) {
  auto found = std::ranges::find(RegisteredScreens(), address, &RegisteredScreen::address);
  return found == RegisteredScreens().end() ? nullptr : &*found;
}
