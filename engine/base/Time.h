#pragma once
#include <cstdint>

/// The frame's clock, in seconds. Read it with Time(); World::Frame moves it, tests through that.
struct FrameClock {
  double game = 0;      // scaled; stands still while scale is 0
  double real = 0;      // never scaled, never jumping when the wall clock is set
  float delta = 0;      // this frame's game time
  float realDelta = 0;  // this frame's real time
  float scale = 1;
  uint64_t frame = 0;
  double sceneStart = 0;  // game time at which the present scene took over
  double SinceScene() const { return game - sceneStart; }

  /// Counts the next frame before its length is known, for work that is taken in early.
  void BeginFrame();
  /// One frame adds at most 1/3 s of game time, so that a resume throws nothing far forward.
  void Advance(double realSeconds);

 private:
  bool m_begun = false;
};

FrameClock& Time();

/// Counts fixed steps for the few things that move in them: FixedSteps steps{0.02f}; for (int n = steps.Take(); n--;) …
struct FixedSteps {
  float length;
  float rest = 0;
  int Take() {
    rest += Time().delta;
    int count = int(rest / length);
    rest -= float(count) * length;
    return count;
  }
};

/// Counts whole milliseconds of real time, from frame to frame.
struct Stopwatch {
  double start = Time().real;
  void Restart() { start = Time().real; }
  int64_t Milliseconds() const { return int64_t((Time().real - start) * 1000 + 1e-6); }
};
