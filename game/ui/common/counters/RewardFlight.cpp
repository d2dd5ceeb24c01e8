#include "game/ui/common/counters/RewardFlight.h"

#include <algorithm>

#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "game/ui/framework/widgets/UIParticlesToTarget.h"

namespace {
Object& OutermostCanvas(Object& object) {
  Object* outermost = &object;
  for (Object* above = &object; above; above = above->parent())
    if (above->Get<Canvas>()) outermost = above;
  return *outermost;
}
}  // namespace

Vec3 MiddleOf(const Object& shown) {
  std::array<Vec3, 4> corners = shown.rect()->Corners();
  return (corners[0] + corners[2]) / 2.f;
}

void FlyReward(Object& near, const Template& flight, Asset<Sprite> picture, int amount, Vec3 from, Vec3 to,
               std::function<void()> arrived) {
  constexpr double longestSeconds = 2;
  World& world = near.world();
  Object& canvas = OutermostCanvas(near);
  Ref<Object> flying = world.Instantiate(flight, &canvas);
  flying->transform.SetPosition(from == Vec3(0) ? MiddleOf(canvas) : from);
  Particles& pieces = *flying->Get<Particles>();
  pieces.sprite = std::move(picture);
  pieces.burst = std::clamp(amount, 1, 10);
  auto once = [arrived = std::move(arrived), isThere = std::make_shared<bool>(false)] {
    if (!std::exchange(*isThere, true)) arrived();
  };
  UIParticlesToTarget& pull = *flying->Get<UIParticlesToTarget>();
  pull.Initialize(to);
  pull.onFirstParticleArrived.Connect(&near, once);
  pieces.Restart();
  world.After(*flying, longestSeconds, [flying, once] {
    once();
    flying->world().Destroy(flying);
  });
}
