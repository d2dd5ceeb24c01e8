#include "engine/input/SystemEvents.h"

#include <SDL.h>

#include "engine/base/Threads.h"
#include "engine/device/App.h"
#include "engine/device/Display.h"
#include "engine/input/Input.h"

namespace {
struct WindowScale {
  float pixels;  // pixels for each of the window's units
  float height;  // pixels
};

WindowScale ScaleOf(SDL_Window* window) {
  int width = 1, height = 1, pixelHeight = 1;
  if (!window) return {1, 0};
  SDL_GetWindowSize(window, &width, &height);
  SDL_GL_GetDrawableSize(window, &width, &pixelHeight);
  return {float(pixelHeight) / float(height), float(pixelHeight)};
}

/// SDL counts from the upper left corner, and we from the lower left one.
Vec2 FromWindow(Uint32 windowId, int x, int y) {
  WindowScale scale = ScaleOf(SDL_GetWindowFromID(windowId));
  return {(float(x) + 0.5f) * scale.pixels, scale.height - (float(y) + 0.5f) * scale.pixels};
}

Vec2 FromTouch(const SDL_TouchFingerEvent& touch) {
  int width = 1, height = 1;
  if (SDL_Window* window = SDL_GetWindowFromID(touch.windowID)) SDL_GL_GetDrawableSize(window, &width, &height);
  return {touch.x * float(width), (1 - touch.y) * float(height)};
}

KeyEvent FromKey(const SDL_Keysym& key) {
  SDL_Keycode code = key.sym == SDLK_AC_BACK ? SDLK_ESCAPE : key.sym;
  return {KeyCode(code), (key.mod & KMOD_SHIFT) != 0, (key.mod & (KMOD_CTRL | KMOD_GUI)) != 0};
}
static_assert(int(KeyCode::Keypad0) == SDLK_KP_0 && int(KeyCode::Alt) == SDLK_LALT && int(KeyCode::End) == SDLK_END);

/// Reads what was done with a mouse. SDL also reports touches as a mouse, which are ignored.
void ReadMouse(Input& input, const SDL_Event& event) {
  if (event.type == SDL_MOUSEMOTION && event.motion.which != SDL_TOUCH_MOUSEID)
    input.Move(FromWindow(event.motion.windowID, event.motion.x, event.motion.y));
  if (event.type == SDL_MOUSEWHEEL)
    input.Wheel(FromWindow(event.wheel.windowID, event.wheel.mouseX, event.wheel.mouseY),
                {event.wheel.preciseX, event.wheel.preciseY});
  if (event.type != SDL_MOUSEBUTTONDOWN && event.type != SDL_MOUSEBUTTONUP) return;
  if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) return;
  Vec2 point = FromWindow(event.button.windowID, event.button.x, event.button.y);
  event.type == SDL_MOUSEBUTTONDOWN ? input.Press(point) : input.Release(point);
}

void ReadEvent(Input& input, const SDL_Event& event) {
  switch (event.type) {
    case SDL_FINGERDOWN: return input.Press(FromTouch(event.tfinger), int(event.tfinger.fingerId));
    case SDL_FINGERMOTION: return input.Move(FromTouch(event.tfinger), int(event.tfinger.fingerId));
    case SDL_FINGERUP: return input.Release(FromTouch(event.tfinger), int(event.tfinger.fingerId));
    case SDL_KEYDOWN: return input.KeyDown(FromKey(event.key.keysym));
    case SDL_KEYUP: return input.KeyUp(FromKey(event.key.keysym).key);
    case SDL_TEXTINPUT: return input.Type(event.text.text);
    case SDL_TEXTEDITING: return input.Compose(event.edit.text);
    case SDL_WINDOWEVENT: Display().stale = true; return;
    default: return ReadMouse(input, event);
  }
}

/// Waits while the game is in the background. No frame is run there, but other threads go on. False if the system ends the
/// program.
bool WaitInBackground(Input& input) {
  App().SetPaused(true);
  SDL_Event event{};
  while (event.type != SDL_APP_DIDENTERFOREGROUND && event.type != SDL_QUIT && SDL_WaitEvent(&event)) ReadEvent(input, event);
  Post([] { App().SetPaused(false); });
  return event.type != SDL_QUIT;
}
}  // namespace

bool ReadSystemEvents(Input& input) {
  bool open = true;
  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    if (event.type == SDL_QUIT) open = false;
    if (event.type == SDL_APP_DIDENTERBACKGROUND) open &= WaitInBackground(input);
    ReadEvent(input, event);
  }
  return open;
}

void OpenKeyboard(Vec2 corner, Vec2 size) {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  WindowScale scale = ScaleOf(SDL_GL_GetCurrentWindow());
  SDL_Rect place{int(corner.x / scale.pixels), int((scale.height - corner.y - size.y) / scale.pixels), int(size.x / scale.pixels),
                 int(size.y / scale.pixels)};
  SDL_SetTextInputRect(&place);
  SDL_StartTextInput();
  if (SDL_HasScreenKeyboardSupport()) Display().keyboardShown = true;
}

void CloseKeyboard() {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  SDL_StopTextInput();
  if (SDL_HasScreenKeyboardSupport()) Display().keyboardShown = false;
}
