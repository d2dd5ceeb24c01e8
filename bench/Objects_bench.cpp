// The basis of the engine: frames, copies, searches and loading.
#include <benchmark/benchmark.h>

#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"

namespace {
class Ticker : public Component {
 public:
  int ticks = 0;
  std::string text;
  Ref<Object> target;
  Signal<> click;
  void Tick() { ticks++; }

 protected:
  void OnUpdate(float) override { ticks++; }
  COMPONENT(Ticker, Component, FIELDS(ticks, text, target, click) CALLS(Tick))
};
class Quiet : public Component {
 public:
  std::string text;
  float weight = 0;
  Colour color;

 protected:
  void OnCreate() override { weight += 1; }
  COMPONENT(Quiet, Component, FIELDS(text, weight, color))
};

/// A template with 300 objects and 900 components, which have values, references and listeners.
std::string LargeTemplate() {
  std::string text = "Ticker Root\n  + Quiet\n  + Quiet\n";
  for (int i = 1; i < 300; i++) {
    std::string name = "Item" + std::to_string(i);
    text +=
        (i % 10 == 1 ? "  " : "    ") + std::string("Quiet ") + name + "  text=\"Some text\" weight=40 color=#ff8800 pos=10,20\n";
    text += (i % 10 == 1 ? "    " : "      ") + std::string("+ Ticker  click=Tick ticks=3 target=") + name + "\n";
    text += (i % 10 == 1 ? "    " : "      ") + std::string("+ Quiet  text=more\n");
  }
  return text;
}

struct Scene {
  World world;
  Scene() { RegisterClasses<Ticker, Quiet>(); }
};
}  // namespace

static void FrameOf10000Components(benchmark::State& state) {
  Scene scene;
  for (int i = 0; i < 10'000; i++) scene.world.Create("object")->Add<Ticker>();
  scene.world.Frame(0.01);
  for (auto _ : state) scene.world.Frame(0.01);
}
BENCHMARK(FrameOf10000Components)->Unit(benchmark::kMicrosecond);

static void CopyOf300Objects(benchmark::State& state) {
  Scene scene;
  Template source = ReadTemplate(LargeTemplate());
  for (auto _ : state) {
    Ref<Object> copy = scene.world.Instantiate(source);
    state.PauseTiming();
    scene.world.Destroy(copy);
    scene.world.Frame(0.01);
    state.ResumeTiming();
  }
}
BENCHMARK(CopyOf300Objects)->Unit(benchmark::kMicrosecond);

static void LoadingOf300Objects(benchmark::State& state) {
  Scene scene;
  std::string text = LargeTemplate();
  for (auto _ : state) benchmark::DoNotOptimize(ReadTemplate(text));
}
BENCHMARK(LoadingOf300Objects)->Unit(benchmark::kMicrosecond);

static void MillionLookUps(benchmark::State& state) {
  Scene scene;
  std::vector<Ref<Object>> objects;
  for (int i = 0; i < 10'000; i++) objects.push_back(scene.world.Create("object"));
  size_t found = 0;
  for (auto _ : state)
    for (size_t i = 0; i < 1'000'000; i++) found += objects[i * 7919 % objects.size()].Get() != nullptr;
  benchmark::DoNotOptimize(found);
  state.counters["bytes an empty object"] = sizeof(Object);
}
BENCHMARK(MillionLookUps)->Unit(benchmark::kMillisecond);
