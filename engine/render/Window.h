#pragma once
#include <string>

#include "engine/base/Math.h"

struct SDL_Window;

struct WindowSetup {
  std::string title = "Vornhelm";
  int width = 1280;
  int height = 720;
  bool fullScreen = false;
  bool headless = false;  // draws the same pictures without a display; so does a machine that has none
};

/// The window with its drawing context; there is one at a time. Its owner is the program's main function or a test.
class Window {
 public:
  /// Throws std::runtime_error with a text for people when there is no way to draw.
  explicit Window(const WindowSetup& setup);
  Window(const Window&) = delete;
  ~Window();

  /// In pixels. Follows what a person does with the window; read it each frame.
  IVec2 size() const;
  void SetSize(IVec2 size, bool fullScreen = false);
  /// Before each frame: carries out what Display() was asked for, reports back, and gives the size. From here on the window is
  /// drawn into.
  /// Also sets the shaders' time, _Time, which components may change during the frame.
  IVec2 FollowDisplay();
  bool headless() const { return m_headless; }

  /// Begins a frame: what is drawn from here on goes to the window.
  void Begin(Colour background = {0, 0, 0, 1});
  /// Shows what was drawn. Throws like the constructor when the driver took the context away: nothing can be drawn any more.
  void Present();

 private:
  void Open(IVec2 size, bool fullScreen);
  void Close();

  std::string m_title;
  SDL_Window* m_window = nullptr;
  void* m_context = nullptr;
  bool m_headless;
  int m_verticalSync = -1;  // as last told to the driver
};
