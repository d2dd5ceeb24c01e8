// What it costs to open a screen, and a frame in which nothing happens. Runs without a display.
#include <benchmark/benchmark.h>

#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/objects/TemplateData.h"
#include "engine/ui/Client.h"
#include "game/testscenes/classes.h"
#include "game/ui/framework/registry/SampleMenu.h"

namespace {
struct Scene {
  Client client;
  SampleMenu menu;

  explicit Scene(const std::string& address)
      : menu((LogToTerminal(false), SampleMenu::Prepare(), RegisterTestScenes(), address)) {
    Frames(60);
  }
  void Frames(int count) {
    for (int i = 0; i < count; i++) {
      WaitForWorkers();
      client.world.Frame(0.02);
    }
  }
};

/// A screen with 25 rows of 12 objects: buttons with pictures and texts.
Template ScreenOf300() {
  std::string text = "Screen Crowd  at=fill\n  + Column\n";
  for (int row = 0; row < 25; row++) {
    text += "  Object Line" + std::to_string(row) + "  at=fill\n    + Row  gap=4\n";
    for (int i = 0; i < 4; i++)
      text += "    shared/TextButton B" + std::to_string(i) + "  size=260,40 text=\"Number " + std::to_string(i) + "\"\n";
    text += "    Image Icon  sprite=ui_icons/coin size=40,40\n    Label Name  size=200,40 text=\"Row " + std::to_string(row) +
            "\"\n    Object End\n";
  }
  return ReadTemplate(text, "Crowd");
}

/// Does everything that the first opening needs: the screen is read, built, injected, woken and shown, and its first frame lays
/// it out and draws it.
void FirstOpening(benchmark::State& state) {
  Scene scene("SampleMenu");
  Template pictures = ScreenOf300();  // keeps them loaded, as in the game another thread would have loaded them
  Object& place = *scene.menu.menu().Find("Popups");
  size_t before = scene.client.world.objectCount();
  for (auto _ : state) {
    Ref<Object> screen = scene.client.world.Instantiate(ScreenOf300(), &place,
                                                        [&](Object& copy) { scene.menu.injector().InjectAllComponents(copy); });
    state.counters["objects"] = double(scene.client.world.objectCount() - before);
    IScreen& opened = *screen->Get<IScreen>();
    opened.DisableRendering();
    opened.Open().Forget();
    scene.client.world.Frame(0.02);
    state.PauseTiming();
    scene.client.world.Destroy(screen);
    scene.Frames(2);
    state.ResumeTiming();
  }
}
BENCHMARK(FirstOpening)->Unit(benchmark::kMicrosecond);

void Reopening(benchmark::State& state) {
  Scene scene("SampleMenu");
  Ref<Object> screen = scene.client.world.Instantiate(ScreenOf300(), scene.menu.menu().Find("Popups"),
                                                      [&](Object& copy) { scene.menu.injector().InjectAllComponents(copy); });
  IScreen& opened = *screen->Get<IScreen>();
  scene.Frames(5);
  for (auto _ : state) {
    state.PauseTiming();
    opened.Close().Forget();
    scene.Frames(2);
    state.ResumeTiming();
    opened.Open().Forget();
    scene.client.world.Frame(0.02);
  }
}
BENCHMARK(Reopening)->Unit(benchmark::kMicrosecond);

/// A frame in which one picture moves, while so many closed screens are kept.
void FrameBesideClosedScreens(benchmark::State& state) {
  Scene scene("SampleMenu");
  Template crowd = ScreenOf300();
  Object& place = *scene.menu.menu().Find("Popups");
  for (int i = 0; i < state.range(0); i++) scene.client.world.Instantiate(crowd, &place)->Get<IScreen>()->DisableRendering();
  Object& mover = *scene.client.world.Instantiate(ReadTemplate("Image Mover  size=100,100\n"), &place);
  scene.Frames(5);
  float way = 0;
  for (auto _ : state) {
    mover.rect()->SetPosition({way = way > 500 ? 0 : way + 1, 0});
    scene.client.world.Frame(0.02);
  }
  state.counters["objects"] = double(scene.client.world.objectCount());
}
BENCHMARK(FrameBesideClosedScreens)->Arg(0)->Arg(100)->Unit(benchmark::kMicrosecond);
}  // namespace
