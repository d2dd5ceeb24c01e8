// The home screen with a player's team, chests and eggs. Runs without a display.
#include <benchmark/benchmark.h>

#include "bench/Allocations.h"
#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/ui/Client.h"
#include "game/app/classes.h"
#include "game/ui/framework/registry/SampleMenu.h"

namespace {
struct Scene {
  Client client;
  SampleMenu menu;

  explicit Scene(const std::string& address)
      : menu((LogToTerminal(false), SampleMenu::Prepare(), RegisterAllClasses(), address)) {
    Frames(120);
  }
  void Frames(int count) {
    for (int i = 0; i < count; i++) {
      WaitForWorkers();
      client.world.Frame(0.02);
    }
  }
};

/// A frame of the whole menu in which nothing happens.
void IdleFrameOfTheMenu(benchmark::State& state) {
  Scene scene("menu/Menu");
  for (auto _ : state) scene.client.world.Frame(0.02);
  state.counters["objects"] = double(scene.client.world.objectCount());
}
BENCHMARK(IdleFrameOfTheMenu)->Unit(benchmark::kMicrosecond);

/// The part of the home screen in such a frame: the sample menu with this screen, and without any.
void IdleFrameOfTheHomeScreen(benchmark::State& state) {
  Scene scene("SampleMenu");
  if (state.range(0)) scene.menu.Show("HomeScreen");
  scene.Frames(60);
  size_t before = allocations;
  for (auto _ : state) scene.client.world.Frame(0.02);
  state.counters["allocations"] = double(allocations - before) / double(state.iterations());
}
BENCHMARK(IdleFrameOfTheHomeScreen)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

/// The time from the arrival of the player's data to the first frame that shows them.
void OpeningTheHomeScreen(benchmark::State& state) {
  Scene scene("SampleMenu");
  for (auto _ : state) {
    scene.menu.Show("HomeScreen");
    state.PauseTiming();
    scene.menu.CloseAll().Forget();
    scene.Frames(30);
    state.ResumeTiming();
  }
}
BENCHMARK(OpeningTheHomeScreen)->Unit(benchmark::kMillisecond);
}  // namespace
