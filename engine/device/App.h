#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Signal.h"

/// Linux is Other.
enum class Platform { Windows, MacOS, Android, IPhone, Other };
ENUM(Platform, Windows, MacOS, Android, IPhone, Other)

/// What is known of the running program.
class Application {
 public:
  Application();

  std::string version = "1.0.0";
  std::string identifier = "vornhelm";  // in the phones' stores
  Platform platform;                    // can be changed, to try a phone's store on a desktop
  std::vector<std::string> arguments;   // without the name of the program
  std::string language;                 // the device's language in two letters: "en"
  std::string culture;                  // the same with the country, if it is known: "en_GB"

  /// Finds an argument by its beginning, and gives the rest: Argument("-id:") gives "abc" of "-id:abc".
  std::string Argument(std::string_view beginning) const;

  Signal<bool> paused;  // true when the game goes to the background, false when it comes back
  Signal<> quitting;    // the last chance to store something
  void SetPaused(bool on);
  /// Whether this is the first frame after the game has come back from the background.
  bool JustResumed() const;

  /// Lets the program end after this frame. Quit(false) takes this back, for tests.
  void Quit(bool asked = true) { m_quitAsked = asked; }
  bool QuitAsked() const { return m_quitAsked; }
  void End();

 private:
  bool m_paused = false;
  bool m_quitAsked = false;
  bool m_ended = false;
  uint64_t m_resumedFrame = 0;  // 0 if it never was in the background
};
Application& App();

/// Opens an address in the browser or the phone's store. False if it begins neither with http, https nor market, or if this
/// fails.
bool OpenUrl(const std::string& address);

/// Whether the program can open windows.
bool HasDisplay();
