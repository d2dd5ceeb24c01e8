// The ranking with a hundred players. Aims: it is shown 5 ms after the answer, and scrolling adds less than 0.1 ms to a frame.
// Runs without a display.
#include <benchmark/benchmark.h>
#include <chrono>

#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/objects/TemplateData.h"
#include "engine/ui/Client.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/app/classes.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/profile/LeaderboardScreen/UILeaderboardPopUp.h"

namespace {
using Players = OnlineAnswer<std::vector<LeaderboardEntry>>;

struct LateRankings : Owner, IRankings {
  Completion<Players> answer;
  Task<Players> GetPlayers(RankingKind) override { return answer.task(); }
  Task<OnlineAnswer<std::vector<HallOfFameEntry>>> GetHallOfFame() override { return {}; }
};

Players AHundred() {
  std::vector<LeaderboardEntry> players;
  for (int i = 0; i < 100; i++)
    players.push_back({"Trainer " + std::to_string(i), "id" + std::to_string(i), i, 3900 - 30 * i, ""});
  return Succeeded(std::move(players));
}

struct Scene {
  Client client;
  SampleMenu menu;
  LateRankings rankings;

  Scene() : menu((LogToTerminal(false), SampleMenu::Prepare(), RegisterAllClasses(), "SampleMenu")) {
    menu.Show("LeaderboardScreen");
    menu.CloseAll().Forget();
    menu.injector().BindAs<IRankings>(&rankings);
    Frames(30);
  }
  void Frames(int count) {
    for (int i = 0; i < count; i++) {
      WaitForWorkers();
      client.world.Frame(0.02);
    }
  }
  /// Opens the screen anew. It is still waiting for its answer.
  Ref<Object> Open() {
    Ref<Object> screen = Begin();
    Frames(5);
    return screen;
  }
  Ref<Object> Begin() {
    rankings.answer = {};
    Ref<Object> screen = client.world.Instantiate(Assets().Now<TemplateData>("LeaderboardScreen"), menu.menu().Find("Popups"),
                                                  [&](Object& copy) { menu.injector().InjectAllComponents(copy); });
    screen->Get<IScreen>()->DisableRendering();
    screen->Get<IScreen>()->Open().Forget();
    return screen;
  }
};

void AHundredPlayersArrive(benchmark::State& state) {
  Scene scene;
  for (auto _ : state) {
    state.PauseTiming();
    Ref<Object> screen = scene.Open();
    Players players = AHundred();
    state.ResumeTiming();
    scene.rankings.answer.Set(std::move(players));
    scene.client.world.Frame(0.02);
    state.PauseTiming();
    state.counters["rows"] = double(screen->AllBelow<UILeaderboardPlayerEntry>().size());
    scene.client.world.Destroy(screen);
    scene.Frames(2);
    state.ResumeTiming();
  }
}
BENCHMARK(AHundredPlayersArrive)->Unit(benchmark::kMicrosecond);

/// The longest frame between the tap and the moment when all three players are on the podium.
void ThePodiumFills(benchmark::State& state) {
  Scene scene;
  double longest = 0;
  for (auto _ : state) {
    Ref<Object> screen;
    for (int frame = 0; frame < 120; frame++) {
      WaitForWorkers();
      auto begin = std::chrono::steady_clock::now();
      if (frame == 0) screen = scene.Begin();
      if (frame == 5) scene.rankings.answer.Set(AHundred());
      scene.client.world.Frame(0.02);
      longest = std::max(longest, std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
    }
    scene.client.world.Destroy(screen);
    scene.Frames(2);
  }
  state.counters["µs_for_the_longest_frame"] = longest * 1e6;
}
BENCHMARK(ThePodiumFills)->Unit(benchmark::kMillisecond)->Iterations(3);

/// With 0 the list doesn't move. The difference is what scrolling costs.
void ScrollThem(benchmark::State& state) {
  Scene scene;
  Ref<Object> screen = scene.Open();
  scene.rankings.answer.Set(AHundred());
  scene.Frames(400);  // until the podium is at rest
  ScrollView& view = *screen->Find("Players")->Get<ScrollView>();
  float place = 1;
  for (auto _ : state) {
    place = place < 0.01f ? 1 : place - 0.002f * float(state.range(0));
    if (state.range(0)) view.SetPosition(1, place);
    scene.client.world.Frame(0.02);
  }
}
BENCHMARK(ScrollThem)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);
}  // namespace
