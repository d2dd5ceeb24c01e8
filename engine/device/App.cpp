#include "engine/device/App.h"

#include <SDL.h>
#include <algorithm>
#include <unicode/locid.h>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"

namespace {
Platform PlatformOfBuild() {
  std::string_view name = SDL_GetPlatform();
  if (name == "Windows") return Platform::Windows;
  if (name == "Mac OS X") return Platform::MacOS;
  if (name == "Android") return Platform::Android;
  return name == "iOS" ? Platform::IPhone : Platform::Other;
}
}  // namespace

Application& App() {
  static Application app;
  return app;
}

Application::Application() : platform(PlatformOfBuild()) {
  icu::Locale device = icu::Locale::getDefault();
  language = device.getLanguage();
  if (language.size() != 2) language = "en";
  culture = language;
  if (*device.getCountry()) culture += std::string("_") + device.getCountry();
}

std::string Application::Argument(std::string_view beginning) const {
  for (const std::string& argument : arguments)
    if (argument.starts_with(beginning)) return argument.substr(beginning.size());
  return {};
}

void Application::SetPaused(bool on) {
  if (on == m_paused) return;
  m_paused = on;
  if (!on) m_resumedFrame = Time().frame;
  paused(on);
}

/// Also true in the frame after the return, as errors that happened in the background are reported only then.
bool Application::JustResumed() const { return m_paused || (m_resumedFrame > 0 && Time().frame <= m_resumedFrame + 1); }

void Application::End() {
  if (!std::exchange(m_ended, true)) quitting();
}

bool HasDisplay() {
  if (PlatformOfBuild() != Platform::Other) return true;
  auto set = [](const char* name) { return getenv(name) && *getenv(name); };
  return set("DISPLAY") || set("WAYLAND_DISPLAY");
}

bool OpenUrl(const std::string& address) {
  std::string start = ToLower(address.substr(0, 9));
  bool allowed = start.starts_with("http://") || start.starts_with("https://") || start.starts_with("market://");
  bool plain = std::ranges::none_of(address, [](unsigned char c) { return c <= ' ' || c == 127; });
  if (!allowed || !plain) {
    LogWarning("not opened, as it is no web address: {}", address);
    return false;
  }
  LogInfo("opening {}", address);
  if (!HasDisplay()) return true;
  if (SDL_OpenURL(address.c_str()) == 0) return true;  // the browser gets the address as an argument, without a shell
  LogWarning("nothing here opens {}: {}", address, SDL_GetError());
  return false;
}
