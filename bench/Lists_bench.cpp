// Recycling lists of 10,000 rows. Aims: one opens in less than 1 ms. A frame of scrolling takes less than 0.1 ms and allocates
// nothing.
#include <benchmark/benchmark.h>

#include "bench/Allocations.h"
#include "engine/base/Log.h"
#include "engine/objects/Classes.h"
#include "engine/ui/Client.h"
#include "engine/ui/Label.h"
#include "game/ui/framework/lists/ReuseScroller.h"
#include "game/ui/framework/registry/SampleMenu.h"

namespace {
struct NameRow : ReuseScroller::BaseCell<std::string> {
  void UpdateContent(const std::string& item) override { object->Below<Label>()->SetText(item); }
  COMPONENT(NameRow, ReuseScroller::BaseCell<std::string>)
};
struct NameList : UIReusableListGeneric<std::string> {
  COMPONENT(NameList, UIReusableListGeneric<std::string>)
};

struct Scene {
  Client client;
  Ref<Object> root;
  NameList* list;
  std::vector<std::string> names;

  Scene() {
    LogToTerminal(false);
    SampleMenu::Prepare();
    RegisterClasses<NameRow, NameList>();
    root = client.world.Instantiate(ReadTemplate(R"(Canvas Root
  NameList List  at=fill cellTemplate=Line
shared/Row Line
  + NameRow
  shared/Portrait Face  at=left
  Label Name  style=heading at=fill margin=150,0,0,0
)"));
    client.canvases.SetScreen({1600, 900});
    list = root->Below<NameList>();
    for (int i = 0; i < 10000; i++) names.push_back("Player " + std::to_string(i));
    for (int i = 0; i < 5; i++) client.world.Frame(0.02);
  }
};

/// Includes the list's first frame.
void OpenListOf10000(benchmark::State& state) {
  Scene scene;
  for (auto _ : state) {
    state.PauseTiming();
    std::vector<std::string> names = scene.names;
    state.ResumeTiming();
    scene.list->SetCellData(std::move(names));
    scene.client.world.Frame(0.02);
  }
}
BENCHMARK(OpenListOf10000)->Unit(benchmark::kMicrosecond);

/// A whole frame in which the list moves by a quarter of a row.
void FrameOfScrolling(benchmark::State& state) {
  Scene scene;
  scene.list->SetCellData(scene.names);
  Rect& content = *scene.list->object->Get<ScrollView>()->content()->rect();
  float way = 0, step = 30;
  size_t before = 0, frames = 0;
  for (auto _ : state) {
    way += step;
    if (way > 1000000 || way < 30) step = -step;
    content.SetPosition({0, way});
    if (frames++ == 100) before = allocations;
    scene.client.world.Frame(0.02);
  }
  state.counters["allocations"] = frames > 101 ? double(allocations - before) / double(frames - 101) : 0;
}
BENCHMARK(FrameOfScrolling)->Unit(benchmark::kMicrosecond);
}  // namespace
