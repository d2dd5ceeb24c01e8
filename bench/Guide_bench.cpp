// The tutorial's guide. Runs without a display.
#include <benchmark/benchmark.h>

#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/objects/TemplateData.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Client.h"
#include "game/app/classes.h"
#include "game/tutorial/CharacterManager.h"
#include "game/ui/framework/registry/SampleMenu.h"

namespace {
/// A frame in which the guide says something long, or in which she isn't there.
void FrameWithTheGuide(benchmark::State& state) {
  Client client;
  LogToTerminal(false);
  SampleMenu::Prepare();
  RegisterAllClasses();
  Ref<Object> ground = client.world.Create("Ground");
  ground->Add<Canvas>();
  Ref<Object> made = client.world.Instantiate(Assets().Now<TemplateData>("tutorial/Guide"), ground.Get());
  auto& guide = *made->Get<CharacterManager>();
  std::string speech;
  for (int i = 0; i < 40; i++) speech += "You are doing well! ";
  auto speak = [&] { guide.DisplayMessage({.text = speech}).Forget(); };
  if (!state.range(0)) made->SetActive(false);
  for (int i = 0; i < 60; i++) {
    WaitForWorkers();
    client.world.Frame(0.02);
  }
  if (state.range(0)) speak();
  for (int i = 0; i < 60; i++) client.world.Frame(0.02);
  for (auto _ : state) {
    if (state.range(0) && guide.CurrentState() == CharacterManager::State::VISIBLE) speak();
    client.world.Frame(0.001);
  }
}
BENCHMARK(FrameWithTheGuide)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);
}  // namespace
