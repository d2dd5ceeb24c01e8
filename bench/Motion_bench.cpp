// What moves by itself, in one frame: the aim is 0.25 ms for all of it, particles included.
#include <benchmark/benchmark.h>

#include "engine/animation/Animation.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"

namespace {
/// A monster made of parts: it breathes, and a hit on a second layer starts every second.
const char* const monster = R"(Object Monster
  + Animator  machine=Moves
  Object Body
    Object Head
      Object Ear1
      Object Ear2
    Object Arm1
    Object Arm2
  Object Shadow
machine Moves
  bool Cast
  Idle
    -> Cast  Cast=yes blend=0.2
  Cast
    -> Idle  Cast=no blend=0.2
  any
    -> Cast  Cast=yes
  layer Effects
    Nothing  clip=Wait
      -> Hurt
    Hurt
      -> Nothing  blend=0.1
clip Idle  loop=yes length=2
  Body.y  0=0 1=0.1 2=0 ease=inOutSine
  Body.scale  0=1,1,1 1=1.02,0.97,1 2=1,1,1 ease=inOutSine
  Head.turn  0=0 0.7=4 1.4=-4 2=0 ease=inOutSine
  Head.pos  0=0,1,0 1=0.02,1.05,0 2=0,1,0 ease=inOutSine
  Ear1.turn  0=0 0.5=10 2=0 ease=inOutSine
  Ear2.turn  0=0 0.5=-10 2=0 ease=inOutSine
  Arm1.turn  0=0,0,0 1=10,20,0 2=0,0,0 ease=inOutSine
  Arm2.turn  0=0,0,0 1=10,-20,0 2=0,0,0 ease=inOutSine
  Shadow.scale  0=1 1=0.95 2=1 ease=inOutSine
clip Cast  loop=yes length=1
  Body.turn  0=0 0.5=5 1=0
  Arm1.turn  0=90 0.5=100 1=90
  Arm2.turn  0=-90 0.5=-100 1=-90
clip Wait  length=1
clip Hurt  length=0.3
  Body.x  0=0 0.1=-0.2 0.3=0
  Head.turn  0=0 0.1=20 0.3=0
)";

void AddMonsters(World& world, int count) {
  RegisterAnimation();
  Template source = ReadTemplate(monster);
  for (int i = 0; i < count; i++) {
    world.Instantiate(source);
    if (i % 10 == 0) world.Frame(0.05);  // not all at the same place
  }
}

void AddTweens(World& world, int count) {
  for (int i = 0; i < count; i++) {
    Object& object = *world.Create("Panel");
    if (i % 2)
      MoveLocalTo(object, {100, 50, 0}, 0.5f).SetEase(Ease::InOutExpo).ThereAndBack().Repeat(-1);
    else
      Tween(object, 0, 1, 2, [&object](float value) { object.transform.SetLocalScale(1 + value / 10); }).Repeat(-1);
  }
}
}  // namespace

static void Machines50(benchmark::State& state) {
  World world;
  AddMonsters(world, 50);
  for (auto _ : state) world.Frame(0.016);
}
BENCHMARK(Machines50)->Unit(benchmark::kMicrosecond);

static void Tweens200(benchmark::State& state) {
  World world;
  AddTweens(world, 200);
  for (auto _ : state) world.Frame(0.016);
}
BENCHMARK(Tweens200)->Unit(benchmark::kMicrosecond);

static void MachinesAndTweens(benchmark::State& state) {
  World world;
  AddMonsters(world, 50);
  AddTweens(world, 200);
  for (auto _ : state) world.Frame(0.016);
}
BENCHMARK(MachinesAndTweens)->Unit(benchmark::kMicrosecond);
