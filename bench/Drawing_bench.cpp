// Canvases and texts: what a frame costs without the graphics driver. Runs without a display.
#include <benchmark/benchmark.h>
#include <memory>

#include "bench/IgnoreDrawing.h"
#include "engine/assets/AssetStore.h"
#include "engine/render/Loaders.h"
#include "engine/render/Window.h"
#include "engine/render/canvas/Atlas.h"
#include "engine/render/canvas/DrawList.h"
#include "engine/render/canvas/ImageShape.h"
#include "engine/render/text/TextBlock.h"
#include "engine/render/text/TextShape.h"

namespace {
const Placing inPlace(1, 0, 0, 1, 0, 0);

/// A usual screen: 300 pictures, and 50 texts of 20 letters.
struct Screen {
  std::vector<Shape> pictures{300};
  std::vector<Shape> texts{50};
  std::vector<TextBlock> blocks{50};
  DrawList list;

  Screen() {
    static bool registered = (RegisterRenderLoaders(), AddPictures(1), true);
    benchmark::DoNotOptimize(registered);
    Asset<Sprite> panel = Assets().Now<Sprite>("panels/row"), coin = Assets().Now<Sprite>("ui_icons/coin");
    for (size_t i = 0; i < pictures.size(); i++) {
      bool large = i % 10 == 0;
      Area area{float(i % 20) * 60, float(i / 20) * 45, large ? 200.f : 40.f, large ? 90.f : 40.f};
      AddImage(pictures[i], (large ? panel : coin).Get(), area, {.type = large ? ImageType::Sliced : ImageType::Simple}, {});
    }
    SetTexts(0);
    Fill();
  }
  void SetTexts(int number) {
    for (size_t i = 0; i < blocks.size(); i++) {
      blocks[i].Set("Damage dealt: " + std::to_string(100000 + number + int(i)), false);
      texts[i].Clear();
      Vec2 place(float(i % 5) * 240, float(i / 5) * 60);
      AddText(texts[i], blocks[i].Shaped(), blocks[i].Layout({.size = 24}, {240, 60}), place, 1, {});
    }
  }
  void Fill() {
    list.Clear();
    for (Shape& picture : pictures) list.Add(picture, inPlace);
    for (Shape& text : texts) list.Add(text, inPlace);
  }
};

/// The time from starting the driver to the first picture, with everything that must be read for it. This runs first, as nothing
/// may be loaded yet.
void FirstPicture(benchmark::State& state) {
  Window window({.width = 1280, .height = 720, .headless = true});
  for (auto _ : state) {
    Atlas::Get().BeginFrame();
    Screen screen;
    window.Begin();
    screen.list.Draw(DrawList::OverScreen(window.size()));
    window.Present();
  }
}
BENCHMARK(FirstPicture)->Iterations(1)->Unit(benchmark::kMillisecond);

void UnchangedScreen(benchmark::State& state) {
  IgnoreDrawing();
  Window window({.headless = true});
  Atlas::Get().BeginFrame();
  Screen screen;
  for (auto _ : state) {
    window.Begin();
    Atlas::Get().BeginFrame();
    screen.list.Draw(DrawList::OverScreen(window.size()));
    window.Present();
  }
}
BENCHMARK(UnchangedScreen)->Unit(benchmark::kMicrosecond);

void FiftyTextsChange(benchmark::State& state) {
  Screen screen;
  int number = 0;
  for (auto _ : state) {
    screen.SetTexts(++number);
    screen.Fill();
  }
}
BENCHMARK(FiftyTextsChange)->Unit(benchmark::kMicrosecond);

void EverythingMoves(benchmark::State& state) {
  Screen screen;
  for (auto _ : state) screen.Fill();
}
BENCHMARK(EverythingMoves)->Unit(benchmark::kMicrosecond);

constexpr const char* paragraphs[] = {
    "The quick brown fox jumps over the lazy dog, and then goes home to sleep until the next morning comes around again.",
    "Съешь же ещё этих мягких французских булок, да выпей чаю, а потом ложись спать до самого утра.",
    "モンスターを孵化させて、チームを作り、世界中のトレーナーとリアルタイムで戦いましょう。勝利はもうすぐです。",
    "ฟักไข่มอนสเตอร์ สร้างทีมของคุณ และต่อสู้กับเทรนเนอร์คนอื่นแบบเรียลไทม์",
    "فقس الوحوش وكوّن فريقًا وقاتل المدربين الآخرين في الوقت الحقيقي ثم عد إلى المنزل"};

void WrappedParagraph(benchmark::State& state) {
  TextBlock block;
  for (auto _ : state) {
    block.Set("", true);
    block.Set(paragraphs[state.range(0)], true);
    benchmark::DoNotOptimize(block.Layout({.size = 24}, {440, 0}).lines.size());
  }
}
BENCHMARK(WrappedParagraph)->DenseRange(0, 4)->Unit(benchmark::kMicrosecond);
}  // namespace
