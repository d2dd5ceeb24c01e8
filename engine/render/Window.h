#pragma once
#include <string>

#include "engine/base/Math.h"

struct SDL_Window;

struct WindowSetup {
  std::string title = "Vornhelm";
  int width = 1280;
  int height = 720;
  bool fullScreen = false;
  bool headless = false;  // opens no window, but draws the same pictures; this is always so on a machine without a display
};

/// The program's window. There is one at a time.
class Window {
 public:
  /// Throws std::runtime_error with a message for the user if it is impossible to draw.
  explicit Window(const WindowSetup& setup);
  Window(const Window&) = delete;
  ~Window();

  /// The size in pixels, which the user can change at any time.
  IVec2 size() const;
  void SetSize(IVec2 size, bool fullScreen = false);
  /// Call this before each frame. It carries out the wishes in Display(), begins a picture, and gives its size. It also sets the
  /// time for shaders, _Time.
  IVec2 FollowDisplay();
  bool headless() const { return m_headless; }

  /// Begins a picture: everything is drawn into the window from now on.
  void Begin(Colour background = {0, 0, 0, 1});
  /// Shows the picture. Throws like the constructor if the driver doesn't let the program draw any more.
  void Present();

 private:
  void Open(IVec2 size, bool fullScreen);
  void Close();

  std::string m_title;
  SDL_Window* m_window = nullptr;
  void* m_context = nullptr;
  bool m_headless;
  int m_verticalSync = -1;  // what the driver knows
};
