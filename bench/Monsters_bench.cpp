// The team editor of a player with 300 monsters. Aims: it opens in less than 5 ms, it is sorted in less than 1 ms, and a frame of
// scrolling takes less than 0.1 ms. Runs without a display.
#include <benchmark/benchmark.h>

#include "bench/Allocations.h"
#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/device/App.h"
#include "engine/ui/Client.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/app/classes.h"
#include "game/data/PlayerTeams.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/monsters/TeamEditorScreen/UIMonsterPoolPanel.h"

namespace {
struct Scene {
  Client client;
  SampleMenu menu;

  Scene()
      : menu((App().arguments = {"--monsters", "300"}, LogToTerminal(false), SampleMenu::Prepare(), RegisterAllClasses(),
              "SampleMenu")) {
    Frames(30);
    menu.Show("TeamEditorScreen");
    Frames(60);
  }
  void Frames(int count) {
    for (int i = 0; i < count; i++) {
      WaitForWorkers();
      client.world.Frame(0.02);
    }
  }
  UIMonsterPoolPanel& pool() { return *client.world.First<UIMonsterPoolPanel>(); }
};

/// Opens it again, as after looking at a monster.
void OpeningTheTeamEditor(benchmark::State& state) {
  Scene scene;
  for (auto _ : state) {
    state.PauseTiming();
    scene.menu.CloseAll().Forget();
    scene.Frames(30);
    state.ResumeTiming();
    scene.menu.Show("TeamEditorScreen");
  }
}
BENCHMARK(OpeningTheTeamEditor)->Unit(benchmark::kMillisecond);

void AnotherOrderOf300Monsters(benchmark::State& state) {
  Scene scene;
  for (auto _ : state) {
    scene.pool().OnOrderByButtonClicked();
    scene.client.world.Frame(0.02);
  }
}
BENCHMARK(AnotherOrderOf300Monsters)->Unit(benchmark::kMicrosecond);

/// Scrolls from one end to the other and back, by a card's width in each frame. All heads have been shown before.
void FrameOfScrolling(benchmark::State& state) {
  Scene scene;
  ScrollView& list = *scene.pool().object->Get<ScrollView>();
  auto scroll = [&](int step) { list.SetPosition(0, float(std::abs(step % 300 - 150)) / 150); };
  for (int i = 0; i < 300; i++) scroll(i), scene.Frames(1);
  int step = 0;
  size_t before = allocations;
  for (auto _ : state) {
    scroll(step++);
    scene.client.world.Frame(0.02);
  }
  state.counters["allocations"] = double(allocations - before) / double(state.iterations());
}
BENCHMARK(FrameOfScrolling)->Unit(benchmark::kMicrosecond);

void IdleFrameOfTheTeamEditor(benchmark::State& state) {
  Scene scene;
  for (auto _ : state) scene.client.world.Frame(0.02);
}
BENCHMARK(IdleFrameOfTheTeamEditor)->Unit(benchmark::kMicrosecond);

/// What each change of the player's data costs.
void DressingThePool(benchmark::State& state) {
  Scene scene;
  UserData& player = *scene.menu.injector().Get<UserData>();
  for (auto _ : state) DressPool(player);
}
BENCHMARK(DressingThePool)->Unit(benchmark::kMicrosecond);
}  // namespace
