#pragma once
#include <optional>

#include "engine/base/Math.h"

/// How the game is shown. Whoever changes this only says what is wanted: the window follows in the next frame.
class DisplaySettings {
 public:
  struct Size {
    int width = 1280, height = 720;  // in pixels
    bool fullScreen = false;
    bool operator==(const Size&) const = default;
  };
  int width() const { return m_size.width; }
  int height() const { return m_size.height; }
  void SetSize(int width, int height, bool fullScreen);

  int frameRate = 60;          // the highest number of frames in a second
  int verticalSync = 1;        // how often the screen is refreshed in each frame, from 0 to 4
  int quality = 2;             // from 0, the simplest pictures, to 2
  bool keyboardShown = false;  // whether a phone shows its keyboard; can be set on a desktop
  bool watched = true;         // false while nobody sees the frames, so that they needn't be drawn
  bool rests = false;          // Canvases decides that this frame needs no picture
  bool IsDue() const { return watched && !rests; }
  /// How much notches, round corners and the system's bars cover at each edge, in pixels: left, top, right, bottom.
  Vec4 covered{0, 0, 0, 0};
  bool stale = true;  // the next frame must be drawn even if nothing has changed
  /// Keeps the screen on while nobody touches it.
  void SetStayAwake(bool on);

  /// Only for the window: the size that somebody has asked for since the last frame, if any, and the size that it really has.
  std::optional<Size> TakeWish();
  void Report(Size size) { m_size = size; }

 private:
  Size m_size;
  std::optional<Size> m_wish;
};
DisplaySettings& Display();
