// What the game adds to each frame: filling the components of a scene (aim: 1,000 of them in less than 0.5 ms), an update of the
// state machine, and an event with 20 listeners.
#include <benchmark/benchmark.h>

#include "engine/assets/Content.h"
#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/render/Loaders.h"
#include "engine/ui/Client.h"
#include "game/app/GameManager.h"
#include "game/app/classes.h"
#include "game/base/Contexts.h"

namespace {
// Injection goes by type, so the two owners need separate types even though both are empty.
struct Purse : Owner {};
struct Shelf : Owner {};

// The shelf is bound in the scene's injector and the purse in its parent, so filling one Seller
// takes both a direct hit and a step up to the parent.
struct Seller : Component {
  Ref<Purse> purse;
  Ref<Shelf> shelf;
  COMPONENT(Seller, Component, INJECTED(purse, shelf))
};

void InjectComponents(benchmark::State& state) {
  RegisterClasses<Seller>();
  World world;
  Ref<Object> root = world.Create("Market");
  for (int i = 0; i < state.range(0); i++) world.Create("Stall", root.Get())->Add<Seller>();
  Owned<Purse> purse = Make<Purse>();
  Owned<Shelf> shelf = Make<Shelf>();
  // The scene's injector keeps a pointer to the project's, which therefore has to be declared
  // first and is destroyed last.
  Injector project("Project"), scene("Scene", &project);
  project.Bind(purse);
  scene.Bind(shelf);
  // Each pass fills the same references again, so the work stays equal however often the loop
  // runs.
  for (auto _ : state) scene.InjectAllComponents(*root);
}
BENCHMARK(InjectComponents)->ArgName("components")->Arg(1000)->Unit(benchmark::kMicrosecond);

struct Waiting : GameManagerStateBase {
  GameStateTag Tag() const override { return GameStateTag::IN_MENU; }
};

void UpdateStateMachine(benchmark::State& state) {
  Client client;
  RegisterRenderLoaders();
  RegisterTemplateLoaders();
  RegisterAllClasses();
  AddPictures(1);
  AddContent();
  GameManager& manager = client.world.Create("Manager")->Add<GameManager>();
  ClientStateMachine::States states;
  states.push_back(Make<Waiting>());
  Owned<ClientStateMachine> machine = Make<ClientStateMachine>(manager, std::move(states));
  // Enters the only state before the timing starts, which leaves just the updates in the loop.
  machine->GoToState(GameStateTag::IN_MENU);
  for (auto _ : state) machine->Update(0.02f);
}
BENCHMARK(UpdateStateMachine);

void RaiseEvent(benchmark::State& state) {
  Owned<Purse> listener = Make<Purse>();
  int heard = 0;
  // All twenty handlers belong to one listener and share one counter, so raising the event once
  // adds 20 to it.
  for (int i = 0; i < 20; i++)
    GameEvents().ConnectionQualityChanged.Connect(listener.Get(), [&heard](ConnectionQuality, NetErrorCode) { heard++; });
  for (auto _ : state) GameEvents().ConnectionQualityChanged(ConnectionQuality::GOOD, NetErrorCode::SUCCESS);
  benchmark::DoNotOptimize(heard);
}
BENCHMARK(RaiseEvent);
}  // namespace
