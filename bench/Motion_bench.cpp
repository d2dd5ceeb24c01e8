// Everything that moves by itself, in one frame. Aim: 0.25 ms for all of it, with particles.
#include <benchmark/benchmark.h>

#include "engine/animation/Animation.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/render/world/Cameras.h"
#include "engine/render/world/MeshRenderer.h"
#include "engine/render/world/Particles.h"

namespace {
/// A monster that consists of parts. It breathes, and once a second a hit begins on its second layer.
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
    if (i % 10 == 0) world.Frame(0.05);  // so that they don't all move alike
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

void AddParticles(World& world) {
  for (int i = 0; i < 4; i++) {
    Particles& sparks = world.Create("Sparks")->Add<Particles>();
    sparks.rate = 505;
    sparks.gravity = 1;
    sparks.drag = 0.5f;
  }
  for (int i = 0; i < 80; i++) world.Frame(0.016);  // until as many particles end as begin
}

const char* const figureText = R"(SkinnedMesh Figure  mesh=Body
  + Animator  clips=[Walk]
  Object Hips
    Object Spine
      Object Chest
        Object Neck
          Object Head
        Object ArmLeft
        Object ArmRight
    Object LegLeft
      Object ShinLeft
    Object LegRight
      Object ShinRight
mesh Body
  bone Hips  at=0,0.8,0
    bone Spine  at=0,0.95,0
      bone Chest  at=0,1.1,0
        bone Neck  at=0,1.3,0
          bone Head  at=0,1.4,0
        bone ArmLeft  at=-0.2,1.2,0 mirror=yes
          bone ForearmLeft  at=-0.4,1.2,0 mirror=yes
            bone HandLeft  at=-0.6,1.2,0 mirror=yes
    bone LegLeft  at=-0.1,0.8,0 mirror=yes
      bone ShinLeft  at=-0.1,0.4,0 mirror=yes
  ball  at=0,1.6,0 size=0.5,0.5,0.5 bones=[Head] sides=32 rings=24
  tube  path=[0,0.8,0 0,1.3,0] radius=[0.2] bones=[Hips Spine Chest Neck] sides=32 rings=18
  tube  path=[-0.2,1.2,0 -0.6,1.2,0] radius=[0.07] bones=[ArmLeft ForearmLeft HandLeft] sides=20 rings=14 mirror=yes
  tube  path=[-0.1,0.8,0 -0.1,0.1,0] radius=[0.09] bones=[LegLeft ShinLeft] sides=20 rings=14 mirror=yes
clip Walk  loop=yes length=1
  Hips.y  0=0.8 0.5=0.85 1=0.8
  Spine.turn  0=0,5,0 0.5=0,-5,0 1=0,5,0
  Chest.turn  0=0,5,0 0.5=0,-5,0 1=0,5,0
  Head.turn  0=0,-5,0 0.5=0,5,0 1=0,-5,0
  ArmLeft.turn  0=0,30,60 0.5=0,-30,60 1=0,30,60
  ArmRight.turn  0=0,30,-60 0.5=0,-30,-60 1=0,30,-60
  LegLeft.turn  0=30,0,0 0.5=-30,0,0 1=30,0,0
  LegRight.turn  0=-30,0,0 0.5=30,0,0 1=-30,0,0
  ShinLeft.turn  0=10,0,0 0.5=40,0,0 1=10,0,0
  ShinRight.turn  0=40,0,0 0.5=10,0,0 1=40,0,0
)";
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

static void Particles2000(benchmark::State& state) {
  World world;
  Cameras cameras(world);
  AddParticles(world);
  for (auto _ : state) world.Frame(0.016);
}
BENCHMARK(Particles2000)->Unit(benchmark::kMicrosecond);

/// Particles like those of effects: they turn, and have curves over their lives. The graphics card's own work isn't measured.
static void ParticlesShown2000(benchmark::State& state) {
  World world;
  Cameras cameras(world);
  AddParticles(world);
  std::vector<Particles*> all = world.All<Particles>();
  for (Particles* sparks : all) {
    sparks->spin = {-200, 200};
    FromText("0=0.7 0.2=1 1=0 ease=outQuad", sparks->growth);
    FromText("0=#ffffff 0.6=#ffc03a 1=#ff7a2c00", sparks->colors);
  }
  for (int i = 0; i < 80; i++) world.Frame(0.016);
  View view;
  for (auto _ : state) {
    world.Frame(0.016);
    for (Particles* sparks : all) benchmark::DoNotOptimize(sparks->CornersFor(view).data());
  }
}
BENCHMARK(ParticlesShown2000)->Unit(benchmark::kMicrosecond);

static void AllOfThem(benchmark::State& state) {
  World world;
  Cameras cameras(world);
  AddMonsters(world, 50);
  AddTweens(world, 200);
  AddParticles(world);
  for (auto _ : state) world.Frame(0.016);
}
BENCHMARK(AllOfThem)->Unit(benchmark::kMicrosecond);

/// An animated figure with 5,000 triangles and 16 bones. The graphics card's own work isn't measured.
static void SkinnedFigure(benchmark::State& state) {
  RegisterAnimation();
  World world;
  Cameras cameras(world);
  SkinnedMesh& figure = *world.Instantiate(ReadTemplate(figureText))->Get<SkinnedMesh>();
  state.counters["triangles"] = double(figure.mesh()->indices.size() / 3);
  for (auto _ : state) {
    world.Frame(0.016);
    benchmark::DoNotOptimize(figure.BoneRows().data());
  }
}
BENCHMARK(SkinnedFigure)->Unit(benchmark::kMicrosecond);
