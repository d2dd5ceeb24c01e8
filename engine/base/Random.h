#pragma once
#include <cstdint>

#include "engine/base/Math.h"

/// Random numbers: Random().Whole(1, 6) from the one that everybody shares, Random{seed} for a sequence of its own that
/// repeats on every device and in every build.
class Random {
 public:
  Random() = default;
  explicit Random(uint64_t seed) : m_state(seed), m_own(true) {}
  /// For tests: makes the shared one repeat.
  static void SeedShared(uint64_t seed);

  uint64_t Bits();
  /// Both ends belong to it.
  int Whole(int min, int max);
  /// From 0 up to, but without, 1.
  float Float() { return float(Bits() >> 40) / float(1 << 24); }
  float Float(float min, float max) { return min + (max - min) * Float(); }
  Vec3 InSphere();
  Vec3 OnSphere();

 private:
  uint64_t m_state = 0;
  bool m_own = false;
};
