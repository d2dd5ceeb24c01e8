// What a client does to show a battle: the arena with its monsters, trainers and effects, and the interface over it. It runs
// without a display, so the driver's part is missing. Aims: a frame takes less than 0.3 ms, and allocates nothing while nothing
// new happens. The arena opens in less than a second.
#include <benchmark/benchmark.h>

#include "bench/Allocations.h"
#include "engine/audio/Audio.h"
#include "engine/base/Threads.h"
#include "engine/ui/Client.h"
#include "game/app/classes.h"
#include "game/battle-view/BattleView.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "localworld/battles/BattleFixture.h"

namespace {
constexpr double frame = 1 / 60.0;
constexpr int Claws = 101, YarnBall = 102;

struct Arena {
  TestGameData data;
  BattleFixture battle{BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {Claws, YarnBall}),
                                                   BattleFixture::Monster("Starlet", {Claws})}),
                       BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws, YarnBall})})};
  Input input{battle.world};
  Cameras cameras{battle.world};
  Canvases canvases{battle.world, input};
  Random& random = battle.room->battle().random;
  Bot first{battle.room->player(0), random, Bot::Grade(Bot::middle)},
      second{battle.room->player(1), random, Bot::Grade(Bot::middle)};

  Arena() {
    SampleMenu::Prepare();
    RegisterAllClasses();
    canvases.SetScreen({2400, 1080});
    Enter();
  }
  /// Opens the arena as if the player came back into the battle.
  void Enter() {
    battle.client.Stop();
    SceneLoad arena = battle.world.LoadScene("arena/MeadowRing");
    Task<bool> loaded = arena.Finished();
    while (!loaded.Done()) Wait();
    battle.client.Start(MakeMemoryTransport(), "127.0.0.1", battle.server.port());
    while (!battle.world.First<BattleView>()->HasMonsterViews()) Wait();
  }
  void Wait() {
    WaitForWorkers();
    battle.world.Frame(frame);
  }
  /// Runs the server's part of a frame.
  void Fight() {
    for (size_t side : {0, 1}) battle.monster(side).SetHP(battle.monster(side).MaxHP());
    first.Tick(frame);
    second.Tick(frame);
    battle.room->Update(frame);
  }
};

void EnteringTheArena(benchmark::State& state) {
  Arena arena;
  for (auto _ : state) arena.Enter();
}
BENCHMARK(EnteringTheArena)->Unit(benchmark::kMillisecond);

void FrameOfTheFight(benchmark::State& state) {
  Arena arena;
  for (int i = 0; i < 600; i++) arena.Fight(), arena.Wait();
  for (auto _ : state) {
    state.PauseTiming();
    arena.Fight();
    WaitForWorkers();
    state.ResumeTiming();
    arena.battle.world.Frame(frame);
  }
}
BENCHMARK(FrameOfTheFight)->Unit(benchmark::kMicrosecond);

/// A frame in which both monsters wait and the server sends nothing.
void FrameWithoutNews(benchmark::State& state) {
  Arena arena;
  for (int i = 0; i < 600; i++) arena.Fight(), arena.Wait();
  for (int i = 0; i < 1800; i++) arena.battle.room->Update(frame), arena.Wait();  // until their energy is full
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  Audio().Start();  // the sound is mixed on a thread of its own, as for a player
  size_t before = allocations;
  for (auto _ : state) arena.battle.world.Frame(frame);
  state.counters["allocations"] = double(allocations - before) / double(state.iterations());
  Audio().Stop();
}
BENCHMARK(FrameWithoutNews)->Unit(benchmark::kMicrosecond);
}  // namespace
