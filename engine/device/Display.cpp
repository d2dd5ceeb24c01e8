#include "engine/device/Display.h"

#include <SDL.h>
#include <utility>

DisplaySettings& Display() {
  static DisplaySettings settings;
  return settings;
}

void DisplaySettings::SetSize(int width, int height, bool fullScreen) {
  if (width > 0 && height > 0) m_wish = Size{width, height, fullScreen};
}

std::optional<DisplaySettings::Size> DisplaySettings::TakeWish() { return std::exchange(m_wish, std::nullopt); }

void DisplaySettings::SetStayAwake(bool on) {
  if (on)
    SDL_DisableScreenSaver();
  else
    SDL_EnableScreenSaver();
}
