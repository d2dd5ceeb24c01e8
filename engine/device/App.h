#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Signal.h"

/// Linux counts as Other.
enum class Platform { Windows, MacOS, Android, IPhone, Other };
ENUM(Platform, Windows, MacOS, Android, IPhone, Other)

/// The running program. The program's main function fills in what it knows and reports what the system does.
class Application {
 public:
  Application();

  std::string version = "1.0.0";
  std::string identifier = "vornhelm";  // in the phones' stores
  Platform platform;                    // may be set: stand-ins for a phone's store need it
  std::vector<std::string> arguments;   // without the program's own name
  std::string language;                 // the device's, two letters: "en"
  std::string culture;                  // with the country, if known: "en_GB"

  /// The first argument that begins so, without that beginning: "-id:abc" gives "abc" for "-id:".
  std::string Argument(std::string_view beginning) const;

  Signal<bool> paused;  // true when the system puts the game in the background, false when it comes back
  Signal<> quitting;    // the last chance to store something
  void SetPaused(bool on);
  /// True until the updates of the frame after the return are done.
  bool JustResumed() const;

  /// Asks the main loop to end after this frame; it calls End(). Tests take it back.
  void Quit(bool asked = true) { m_quitAsked = asked; }
  bool QuitAsked() const { return m_quitAsked; }
  void End();

 private:
  bool m_paused = false;
  bool m_quitAsked = false;
  bool m_ended = false;
  uint64_t m_resumedFrame = 0;  // 0: never
};
Application& App();

/// Hands an address to the system's browser or store: http, https and market addresses only. False if it was refused.
bool OpenUrl(const std::string& address);

/// Whether a person can see windows of this program.
bool HasDisplay();
