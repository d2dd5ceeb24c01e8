#include "engine/render/Window.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/device/Display.h"
#include "engine/device/Files.h"
#include "engine/render/Gpu.h"
#include "engine/render/Properties.h"
#include "engine/render/RenderTexture.h"

namespace {
constexpr GLenum contextLost = 0x0507;  // GL_CONTEXT_LOST, which the headers of ES 3.0 don't have

std::runtime_error CannotDraw(const char* what) {
  return std::runtime_error(std::string("The game can't draw on this device: ") + what + " (" + SDL_GetError() + ")");
}

/// Mesa's drivers keep compiled shaders in a file that they map into memory. On a full disk, writing there ends the program.
void SpareFullDisk() {
  constexpr uintmax_t enough = 32 << 20;
  std::error_code error;
  std::filesystem::path folder = Files().cache.Path("");
  while (folder.has_parent_path() && !std::filesystem::exists(folder, error)) folder = folder.parent_path();
  if (std::filesystem::space(folder, error).available < enough) setenv("MESA_SHADER_CACHE_DISABLE", "true", 0);
}
}  // namespace

Window::Window(const WindowSetup& setup) : m_title(setup.title) {
  m_headless = setup.headless || (!getenv("DISPLAY") && !getenv("WAYLAND_DISPLAY"));
  if (m_headless) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  SpareFullDisk();
  if (SDL_InitSubSystem(SDL_INIT_VIDEO)) throw CannotDraw("no screen answers");
  m_headless = SDL_GetCurrentVideoDriver() == std::string_view("offscreen");  // this is also true if the display can't be used
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);  // some phones have only 3.0, and refuse the default version
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_RESET_NOTIFICATION, SDL_GL_CONTEXT_RESET_LOSE_CONTEXT);  // else some drivers end the game
  try {
    Open({setup.width, setup.height}, setup.fullScreen);
    m_context = SDL_GL_CreateContext(m_window);
    if (!m_context) throw CannotDraw("it lacks OpenGL ES 3");
  } catch (...) {
    Close();
    throw;
  }
  Gpu::Begin();
  LogInfo("drawing with {}", Gpu::DeviceText());
}

Window::~Window() {
  Gpu::End();
  Close();
}

void Window::Open(IVec2 size, bool fullScreen) {
  Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | (fullScreen && !m_headless ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
  m_window = SDL_CreateWindow(m_title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y, flags);
  if (!m_window) throw CannotDraw("no window opens");
}

void Window::Close() {
  if (m_context) SDL_GL_DeleteContext(m_context);
  if (m_window) SDL_DestroyWindow(m_window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

IVec2 Window::size() const {
  IVec2 size;
  SDL_GL_GetDrawableSize(m_window, &size.x, &size.y);
  return size;
}

void Window::SetSize(IVec2 size, bool fullScreen) {
  if (m_headless) {  // such a window can't be resized, so another one takes over the context
    SDL_Window* old = m_window;
    Open(size, false);
    if (SDL_GL_MakeCurrent(m_window, m_context)) throw CannotDraw("the new size is refused");
    SDL_DestroyWindow(old);
    return;
  }
  SDL_SetWindowFullscreen(m_window, fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
  if (!fullScreen) SDL_SetWindowSize(m_window, size.x, size.y);
}

IVec2 Window::FollowDisplay() {
  DisplaySettings& display = Display();
  if (std::optional<DisplaySettings::Size> wish = display.TakeWish()) SetSize({wish->width, wish->height}, wish->fullScreen);
  if (std::exchange(m_verticalSync, display.verticalSync) != display.verticalSync)
    SDL_GL_SetSwapInterval(m_headless ? 0 : display.verticalSync);
  float time = float(Time().game);
  GlobalProperties().Set("_Time", Vec4(time / 20, time, time * 2, time * 3));
  IVec2 now = size();
  display.Report({now.x, now.y, (SDL_GetWindowFlags(m_window) & SDL_WINDOW_FULLSCREEN) != 0});
  DrawInto::Window(now);
  return now;
}

void Window::Begin(Colour background) {
  DrawInto::Window(size());
  ClearTarget(background);
}

void Window::Present() {
  SDL_GL_SwapWindow(m_window);
  if (m_headless) glFinish();  // with a display, the swap waits for this, too
  if (glGetError() == contextLost) throw std::runtime_error("The graphics driver has stopped. Please start the game again.");
}
