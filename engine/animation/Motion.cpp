#include "engine/animation/Motion.h"

#include "engine/base/Time.h"
#include "engine/objects/World.h"

Motion& Motion::Get() {
  static Ref<Motion> current;
  if (!current) {
    auto motion = std::make_shared<Motion>();  // held by the world's signals
    World& world = TheWorld();
    world.At(Phase::Tweens).Connect(*motion, [motion] { motion->tweens.Run(Time().delta); });
    current = motion.get();
  }
  return *current;
}
