// Twenty effects of a battle at the same time, with two thousand particles.
#include <benchmark/benchmark.h>

#include "bench/Allocations.h"
#include "engine/ui/Client.h"
#include "game/battle-view/classes.h"
#include "game/battle-view/effects/EffectPool.h"
#include "game/data/TestGameData.h"

namespace {
struct Arena {
  TestGameData data;
  Client client;
  EffectPool pool{*client.world.Create("Effects")};

  Arena() { RegisterBattleView(); }
  /// Shows twenty effects, with so many particles that there are two thousand.
  void Show() {
    for (int i = 0; i < 20; i++) {
      PooledEffect& effect = pool.Lend(Assets().Now<TemplateData>("effects/HarmOn@" + std::string(i % 2 ? "Fire" : "Water")));
      for (Particles* particles : effect.object->AllBelow<Particles>(true)) particles->rate = 165;
      effect.object->SetActive(true);
    }
    for (int i = 0; i < 120; i++) client.world.Frame(1 / 60.0);
  }
  size_t Pieces() {
    size_t count = 0;
    for (Particles* particles : client.world.All<Particles>()) count += particles->live().size();
    return count;
  }
};

void Frame(benchmark::State& state) {
  Arena arena;
  if (state.range(0)) arena.Show();
  View view;
  std::vector<Particles*> shown = arena.client.world.All<Particles>();
  for (Particles* particles : shown) particles->CornersFor(view);
  size_t before = allocations;
  for (auto _ : state) {
    arena.client.world.Frame(1 / 60.0);
    for (Particles* particles : shown) benchmark::DoNotOptimize(particles->CornersFor(view).data());
  }
  state.counters["pieces"] = double(arena.Pieces());
  state.counters["allocations"] = double(allocations - before) / double(state.iterations());
}
BENCHMARK(Frame)->Name("FrameWithoutEffects")->Arg(0)->Unit(benchmark::kMicrosecond);
BENCHMARK(Frame)->Name("FrameWith20Effects")->Arg(1)->Unit(benchmark::kMicrosecond);

/// Shows an effect that the pool already has.
void ShowAndTakeBack(benchmark::State& state) {
  Arena arena;
  Template hit = Assets().Now<TemplateData>("effects/Hit@Fire");
  for (int i = 0; i < 3; i++) {  // so that its lists have grown to their size
    PooledEffect& effect = arena.pool.Lend(hit);
    effect.object->SetActive(true);
    arena.client.world.Frame(1 / 60.0);
    arena.pool.GiveBack(effect);
  }
  size_t before = allocations;
  for (auto _ : state) {
    PooledEffect& effect = arena.pool.Lend(hit);
    effect.object->SetActive(true);
    arena.pool.GiveBack(effect);
  }
  state.counters["allocations"] = double(allocations - before) / double(state.iterations());
}
BENCHMARK(ShowAndTakeBack)->Unit(benchmark::kMicrosecond);
}  // namespace
