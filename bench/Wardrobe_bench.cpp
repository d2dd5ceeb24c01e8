// The rooms where trainers are dressed. Aims: a loaded piece is on within two frames after the tap, 42 pieces of one kind open in
// less than 5 ms, and a frame costs no more than on the home screen. Runs without a display.
#include <benchmark/benchmark.h>

#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/ui/Client.h"
#include "game/app/classes.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/trainer/dressing/DressingScreen.h"

namespace {
struct Scene {
  Client client;
  SampleMenu menu;
  TrainerPanel* panel;

  explicit Scene(const char* screen) : menu((LogToTerminal(false), SampleMenu::Prepare(), RegisterAllClasses(), "SampleMenu")) {
    Object& shown = menu.Show(screen);
    Frames(200);
    panel = shown.Get<TrainerPanel>();
  }
  void Frames(int count) {
    for (int i = 0; i < count; i++) {
      WaitForWorkers();
      client.world.Frame(0.02);
    }
  }
};

void OpenAKind(benchmark::State& state) {
  Scene scene("HairSalonScreen");
  CategoryButton& hair = *scene.panel->object->Find("Hair")->Get<CategoryButton>();
  size_t pieces = 0;
  for (auto _ : state) {
    scene.panel->GoToCategory(hair);
    scene.client.world.Frame(0.02);
    pieces = scene.panel->object->Below<PieceList>()->CellData().size();
  }
  state.counters["pieces"] = double(pieces);
}
BENCHMARK(OpenAKind)->Unit(benchmark::kMicrosecond);

/// The time until the trainer wears a piece.
void ATapOnAPiece(benchmark::State& state) {
  Scene scene("WardrobeScreen");
  DressingScreen& screen = *scene.panel->object->Get<DressingScreen>();
  std::vector<TrainerPiece> pieces = scene.panel->object->Below<PieceList>()->CellData();
  const Character& trainer = *scene.client.world.First<Character>();
  int frames = 0, mostFrames = 0, taps = 0;
  for (auto _ : state) {
    const TrainerPiece& piece = pieces[size_t(taps++ % 3)];
    screen.Choose(piece);
    for (frames = 0; !trainer.IsVisualEquipped(piece.id); frames++) scene.Frames(1);
    mostFrames = std::max(mostFrames, frames);
  }
  state.counters["frames at most"] = mostFrames;
}
BENCHMARK(ATapOnAPiece)->Unit(benchmark::kMicrosecond);

void FrameOfTheWardrobe(benchmark::State& state) {
  Scene scene("WardrobeScreen");
  bool isDragged = state.range(0) > 0;
  auto& orbit = *scene.client.world.First<TrainerOrbitCameraController>();
  for (auto _ : state) {
    if (isDragged) orbit.MoveCamera({5, 0});
    scene.client.world.Frame(0.02);
  }
}
BENCHMARK(FrameOfTheWardrobe)->ArgName("dragged")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);
}  // namespace
