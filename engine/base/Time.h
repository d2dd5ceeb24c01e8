#pragma once
#include <cstdint>

/// The clock of the game, in seconds. Read it with Time(). It moves only with World::Frame(), also in tests.
struct FrameClock {
  double game = 0;      // game time: `scale` makes it faster or slower, or stops it
  double real = 0;      // real time, even if somebody sets the device's clock
  float delta = 0;      // game time since the last frame
  float realDelta = 0;  // real time since the last frame
  float scale = 1;
  uint64_t frame = 0;
  double sceneStart = 0;  // game time when the present scene took over
  double SinceScene() const { return game - sceneStart; }

  /// Begins a frame before its length is known, for what arrives between two frames.
  void BeginFrame();
  /// Adds at most 1/3 s of game time, so that nothing jumps when the player comes back to the game.
  void Advance(double realSeconds);

 private:
  bool m_begun = false;
};

FrameClock& Time();

/// For things that move in steps of the same length, whatever the frames' lengths are. Take() gives the number of steps that are
/// due: FixedSteps steps{0.02f}; for (int n = steps.Take(); n--;) …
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

/// Measures real time in whole milliseconds. It moves only from frame to frame.
struct Stopwatch {
  double start = Time().real;
  int64_t Milliseconds() const { return int64_t((Time().real - start) * 1000 + 1e-6); }
};
