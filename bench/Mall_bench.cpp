// The monster mall with the goods of the first week. Aims: all of it is built in less than 2 ms, and a frame of scrolling takes
// less than 0.1 ms. Runs without a display.
#include <benchmark/benchmark.h>

#include "bench/Allocations.h"
#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/ui/Client.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/app/classes.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/shop/MonsterMallScreen/UIShopScreen_new.h"

namespace {
struct Scene {
  Client client;
  SampleMenu menu;

  Scene() : menu((LogToTerminal(false), SampleMenu::Prepare(), RegisterAllClasses(), "SampleMenu")) {
    menu.Show("MonsterMallScreen");
    Frames(60);
  }
  void Frames(int count) {
    for (int i = 0; i < count; i++) {
      WaitForWorkers();
      client.world.Frame(0.02);
    }
  }
  UIShopScreen_new& mall() { return *client.world.First<UIShopScreen_new>(); }
};

/// Builds the whole mall again, as when goods are replaced. Each section takes a frame.
void BuildTheMall(benchmark::State& state) {
  Scene scene;
  IMonsterMallService& service = *scene.menu.injector().Get<IMonsterMallService>();
  std::shared_ptr<Shop> shop = service.GetShop().Get();
  for (auto _ : state) {
    service.ShopReceivedEvent(std::make_shared<Shop>(*shop));  // a new object, as one that is already shown isn't built again
    for (size_t i = 0; i < shop->Children.size() + 2; i++) scene.client.world.Frame(0.02);
  }
  state.counters["objects"] = double(scene.client.world.objectCount());
}
BENCHMARK(BuildTheMall)->Unit(benchmark::kMillisecond);

/// Scrolls from one end to the other and back. Everything has been shown before.
void FrameOfWalking(benchmark::State& state) {
  Scene scene;
  ScrollView& strip = *scene.mall().object->Find("Strip")->Get<ScrollView>();
  auto walk = [&](int step) { strip.SetPosition(0, float(std::abs(step % 400 - 200)) / 200); };
  for (int i = 0; i < 400; i++) walk(i), scene.Frames(1);
  int step = 0;
  size_t before = allocations;
  for (auto _ : state) {
    walk(step++);
    scene.client.world.Frame(0.02);
  }
  state.counters["allocations"] = double(allocations - before) / double(state.iterations());
}
BENCHMARK(FrameOfWalking)->Unit(benchmark::kMicrosecond);

void IdleFrameOfTheMall(benchmark::State& state) {
  Scene scene;
  for (auto _ : state) scene.client.world.Frame(0.02);
}
BENCHMARK(IdleFrameOfTheMall)->Unit(benchmark::kMicrosecond);
}  // namespace
