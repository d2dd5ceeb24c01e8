// Trainers: changing clothes that are already loaded, a normal frame until the graphics card gets its orders, and a portrait.
// Without a graphics card the processor has to draw that, too.
#include <benchmark/benchmark.h>

#include "engine/animation/Animation.h"
#include "engine/render/Window.h"
#include "engine/testing/Await.h"
#include "engine/ui/Client.h"
#include "game/data/TestGameData.h"
#include "game/figures/classes.h"
#include "game/figures/portraits/CharacterHeadshotHelper.h"
#include "game/figures/portraits/ProfilePictureCacheService.h"
#include "game/figures/trainer/JoinedFigure.h"

namespace {
const Outfit clothes[] = {
    {{"f_cap_red", "f_shirt_sun", "f_jacket_bomber", "f_trousers_jeans", "f_socks_sky", "f_shoes_sky"}},
    {{"f_beanie_mint", "f_shirt_sea", "f_jacket_hoodie", "f_trousers_coral", "f_socks_bee", "f_shoes_boots"}}};

struct Wearer {
  TestGameData content;
  Client client;
  Character* trainers[2];  // the second one keeps the clothes loaded that the first one takes off

  Wearer() {
    [[maybe_unused]] static const bool known = (RegisterAnimation(), RegisterFigureClasses(), true);
    for (int i = 0; i < 2; i++) {
      trainers[i] = client.world.Instantiate(Assets().Now<TemplateData>("TrainerCharacter"))->Get<Character>();
      Await(trainers[i]->Initialize(GameDataManager::Instance().Defaults->Skin_Female, clothes[i]));
    }
    client.world.Frame(0.01);
  }
};

void DressFromTheCache(benchmark::State& state) {
  Wearer wearer;
  int next = 0;
  for (auto _ : state) {
    next = 1 - next;
    for (int i = 0; i < 2; i++) Await(wearer.trainers[i]->Initialize(wearer.trainers[i]->Skin(), clothes[i ^ next]));
    wearer.client.world.Frame(0.01);  // this frame joins the meshes of both
  }
  state.counters["triangles"] = wearer.trainers[0]->object->Get<JoinedFigure>()->TriangleCount();
}
BENCHMARK(DressFromTheCache)->Unit(benchmark::kMillisecond);

void FrameOfTwoTrainers(benchmark::State& state) {
  Wearer wearer;
  std::vector<SkinnedMesh*> figures = wearer.client.world.All<SkinnedMesh>();
  std::erase_if(figures, [](SkinnedMesh* figure) { return !figure->enabled(); });
  for (auto _ : state) {
    wearer.client.world.Frame(0.016);
    for (SkinnedMesh* figure : figures) benchmark::DoNotOptimize(figure->BoneRows().data());
  }
}
BENCHMARK(FrameOfTwoTrainers)->Unit(benchmark::kMicrosecond);

/// The time of the main thread for a portrait, and its longest frame. What other threads load isn't counted.
void PortraitOfANewLook(benchmark::State& state) {
  Window window({.width = 64, .height = 64, .headless = true});
  Wearer wearer;  // keeps the clothes loaded
  Owned<ProfilePictureCacheService> cache = Make<ProfilePictureCacheService>();
  Injector injector("portraits");
  injector.Bind(cache);
  Ref<Object> made = wearer.client.world.Instantiate(Assets().Now<TemplateData>("CharacterHeadshotHelper"));
  injector.Inject(*made->Get<CharacterHeadshotHelper>());
  double longest = 0;
  int next = 0;
  auto take = [&](bool isTimed) {
    cache->ClearCache();
    next = 1 - next;
    Task<Asset<Sprite>> taking = made->Get<CharacterHeadshotHelper>()->GetCharacterHeadshot(
        "a", GameDataManager::Instance().Defaults->Skin_Female, clothes[next]);
    while (!taking.Done()) {
      if (isTimed) state.PauseTiming();
      WaitForWorkers();
      if (isTimed) state.ResumeTiming();
      auto start = std::chrono::steady_clock::now();
      wearer.client.world.Frame(0.016);
      if (isTimed) longest = std::max(longest, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
  };
  take(false);  // the first one compiles the shaders
  for (auto _ : state) take(true);
  state.counters["µs in the longest frame"] = longest * 1e6;
}
BENCHMARK(PortraitOfANewLook)->Unit(benchmark::kMillisecond);
}  // namespace
