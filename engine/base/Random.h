#pragma once
#include <cstdint>

#include "engine/base/Math.h"

/// Random numbers. Random().Whole(1, 6) throws a die. Random{seed} gives the same numbers on every device whenever it is made
/// with the same seed.
class Random {
 public:
  Random() = default;
  explicit Random(uint64_t seed) : m_state(seed), m_own(true) {}
  /// For tests: lets Random() give the same numbers in each run.
  static void SeedShared(uint64_t seed);

  uint64_t Bits();
  /// A whole number from `min` to `max`. Both are possible.
  int Whole(int min, int max);
  /// A number from 0 to 1, but never 1 itself.
  float Float() { return float(Bits() >> 40) / float(1 << 24); }
  float Float(float min, float max) { return min + (max - min) * Float(); }
  Vec3 InSphere();
  Vec3 OnSphere();

 private:
  uint64_t m_state = 0;
  bool m_own = false;
};
