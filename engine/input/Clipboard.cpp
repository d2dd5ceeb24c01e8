#include "engine/input/Clipboard.h"

#include <SDL.h>

namespace {
std::string& OwnClipboard() {
  static std::string text;
  return text;
}
}  // namespace

std::string ClipboardText() {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return OwnClipboard();
  char* text = SDL_GetClipboardText();
  std::string copy = text ? text : "";
  SDL_free(text);
  return copy;
}

void SetClipboardText(const std::string& text) {
  if (SDL_WasInit(SDL_INIT_VIDEO))
    SDL_SetClipboardText(text.c_str());
  else
    OwnClipboard() = text;
}
