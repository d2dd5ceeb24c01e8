#pragma once
#include <optional>

#include "engine/base/Math.h"

/// How the game is shown. Settings are wishes: the owner of the window carries them out and reports back.
class DisplaySettings {
 public:
  struct Size {
    int width = 1280, height = 720;  // pixels
    bool fullScreen = false;
    bool operator==(const Size&) const = default;
  };
  int width() const { return m_size.width; }
  int height() const { return m_size.height; }
  bool fullScreen() const { return m_size.fullScreen; }
  void SetSize(int width, int height, bool fullScreen);

  int frameRate = 60;          // a second, at most
  int verticalSync = 1;        // screen refreshes a frame, 0 to 4
  int quality = 2;             // 0 is the plainest
  bool keyboardShown = false;  // a phone's; may be set on a desktop
  bool watched = true;         // off while nobody sees the frames: nothing needs to be drawn for the screen
  bool rests = false;          // this frame does without a picture of its own; decided by the canvases
  bool IsDue() const { return watched && !rests; }
  /// What notches, round corners and the system's own bars cover of the picture, from each edge in pixels: left, top, right,
  /// bottom. Set by the owner of the window.
  Vec4 covered{0, 0, 0, 0};
  bool stale = true;  // the screen has lost its picture, or somebody wants to read it: it is drawn in any case
  /// Keeps the screen from going dark.
  void SetStayAwake(bool on);

  /// For the owner of the window, each frame: a size that was asked for since, and the one that there is.
  std::optional<Size> TakeWish();
  void Report(Size size) { m_size = size; }

 private:
  Size m_size;
  std::optional<Size> m_wish;
};
DisplaySettings& Display();
