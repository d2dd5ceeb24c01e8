#include "engine/base/Random.h"

#include <random>

namespace {
uint64_t& SharedState() {
  thread_local uint64_t state = std::random_device{}() * 0x100000001ull + std::random_device{}();
  return state;
}
}  // namespace

void Random::SeedShared(uint64_t seed) { SharedState() = seed; }

/// SplitMix64: the state is only counted up, and then mixed.
uint64_t Random::Bits() {
  uint64_t bits = (m_own ? m_state : SharedState()) += 0x9E3779B97F4A7C15;
  bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9;
  bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EB;
  return bits ^ (bits >> 31);
}

int Random::Whole(int min, int max) {
  if (max <= min) return min;
  uint64_t count = uint64_t(int64_t(max) - min) + 1;
  return int(min + int64_t((Bits() >> 32) * count >> 32));
}

Vec3 Random::InSphere() {
  for (;;) {
    float x = Float(-1, 1), y = Float(-1, 1), z = Float(-1, 1);
    if (Vec3 point(x, y, z); glm::dot(point, point) <= 1) return point;
  }
}

Vec3 Random::OnSphere() {
  for (;;)
    if (Vec3 point = Normalized(InSphere()); point != Vec3(0)) return point;
}
