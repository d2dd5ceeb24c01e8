// Canvases as the game uses them: what a frame costs without the graphics driver. Runs without a display.
#include <benchmark/benchmark.h>

#include "bench/IgnoreDrawing.h"
#include "engine/objects/TemplateData.h"
#include "engine/render/Loaders.h"
#include "engine/render/Window.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Client.h"
#include "engine/ui/Label.h"

namespace {
/// 300 pictures, and 50 texts of 20 letters, in groups of ten.
std::string ScreenText() {
  std::string text = "Canvas Root\n";
  for (int group = 0; group < 30; group++) {
    // Groups overlap on purpose of space: each is 100 high but starts only 30 after the one
    // before, from -400 for the first to 470 for the last.
    text += "  Object Group" + std::to_string(group) + "  size=800,100 pos=0," + std::to_string(group * 30 - 400) +
            "\n    + Row  gap=5\n";
    for (int i = 0; i < 10; i++) text += "    Image Icon  sprite=ui_icons/coin size=60,60\n";
  }
  // Five columns and ten rows: text 7 gets x = 2 * 360 - 720 = 0 and y = 1 * 90 - 400 = -310.
  for (int i = 0; i < 50; i++)
    text += "  Label Text" + std::to_string(i) + "  size=350,40 pos=" + std::to_string(i % 5 * 360 - 720) + "," +
            std::to_string(i / 5 * 90 - 400) + " fontSize=24 text=\"Damage dealt: 100000\"\n";
  return text;
}

struct Scene {
  Client client;
  Object* root;

  explicit Scene(const std::string& text) {
    // A static is initialised once per process, so later scenes don't register the loaders and the
    // picture again.
    static bool registered = (RegisterRenderLoaders(), AddPictures(1), true);
    benchmark::DoNotOptimize(registered);
    root = client.world.Instantiate(ReadTemplate(text)).Get();
    client.canvases.SetScreen({1920, 1080});
    // These frames run before any timing, which keeps the work of a new scene's first frames out
    // of the results.
    for (int i = 0; i < 3; i++) client.world.Frame(0.01);
  }
};

void UnchangedScreen(benchmark::State& state) {
  IgnoreDrawing();
  Window window({.width = 1920, .height = 1080, .headless = true});
  Scene scene(ScreenText());
  for (auto _ : state) {
    window.Begin();
    scene.client.world.Frame(0.01);
    window.Present();
  }
}
BENCHMARK(UnchangedScreen)->Unit(benchmark::kMicrosecond);

void FiftyChangingTexts(benchmark::State& state) {
  IgnoreDrawing();
  Window window({.width = 1920, .height = 1080, .headless = true});
  Scene scene(ScreenText());
  std::vector<Label*> labels = scene.root->AllBelow<Label>();
  int number = 100000;
  for (auto _ : state) {
    // The text stays 20 letters long while the number has six digits, which lasts for 17,999
    // frames of 50 labels.
    for (Label* label : labels) label->SetText("Damage dealt: " + std::to_string(++number));
    window.Begin();
    scene.client.world.Frame(0.01);
    window.Present();
  }
}
BENCHMARK(FiftyChangingTexts)->Unit(benchmark::kMicrosecond);

/// A frame in which one picture moves, beside so many closed screens with 30 objects each.
void OneMovingPicture(benchmark::State& state) {
  std::string text = ScreenText();
  // A screen has 30 objects: the canvas, All and 28 pictures. With the argument 100 that makes
  // 3,000 closed ones.
  for (int screen = 0; screen < state.range(0); screen++) {
    text += "  Canvas Screen" + std::to_string(screen) + "  at=fill enabled=no\n    Object All  at=fill\n      + Column\n";
    for (int i = 0; i < 28; i++) text += "      Image Line  size=60,20\n";
  }
  Scene scene(text);
  Rect& rect = *scene.root->Child(0)->Child(0)->rect();
  float place = 0;
  for (auto _ : state) {
    // The place grows by 0.1 per frame, so the position differs from the last one and the frame
    // has a change to deal with.
    rect.SetPosition({0, place += 0.1f});
    scene.client.world.Frame(0.01);
  }
}
BENCHMARK(OneMovingPicture)->ArgName("closed")->Arg(0)->Arg(100)->Unit(benchmark::kMicrosecond);

/// Measures only the layout, and not the drawing that follows.
void LayoutOf1000AfterAResize(benchmark::State& state) {
  // Below All stand 100 rows with 9 cells each: 100 + 900 = 1,000 objects.
  std::string text = "Canvas Root\n  Object All  at=fill\n    + Column\n";
  for (int row = 0; row < 100; row++) {
    text += "    Object Row" + std::to_string(row) + "  at=fill\n      + Row  gap=2\n";
    for (int i = 0; i < 9; i++) text += "      Object Cell  at=fill\n";
  }
  Scene scene(text);
  Object& all = *scene.root->Child(0);
  float side = 0;
  for (auto _ : state) {
    // The inset alternates between 10 and 0, so each pass really changes the size that the rows
    // and cells fill.
    all.rect()->SetInsets(side = 10 - side, 0, 0, 0);
    LayoutNow(all);
  }
}
BENCHMARK(LayoutOf1000AfterAResize)->Unit(benchmark::kMicrosecond);
}  // namespace
