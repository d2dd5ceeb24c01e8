// The screen with the longest list of friends, and the connection to the social server while nothing happens. Aims: the screen
// opens in less than 5 ms. Without news, a step takes less than 5 µs and allocates nothing. Runs without a display.
#include <benchmark/benchmark.h>

#include "bench/Allocations.h"
#include "engine/base/Log.h"
#include "engine/base/MainLoop.h"
#include "engine/base/Threads.h"
#include "engine/objects/TemplateData.h"
#include "engine/ui/Client.h"
#include "game/app/classes.h"
#include "game/connectivity/social/SocialClient.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/social/Friends_sample.h"
#include "localworld/TestWorld.h"

namespace {
struct Scene {
  Client client;
  SampleMenu menu;

  Scene() : menu((LogToTerminal(false), SampleMenu::Prepare(), RegisterAllClasses(), "SampleMenu")) { Frames(30); }
  void Frames(int count) {
    for (int i = 0; i < count; i++) {
      WaitForWorkers();
      client.world.Frame(0.02);
    }
  }
};

/// Makes the list anew, with the frame that shows all forty friends.
void OpenFortyFriends(benchmark::State& state) {
  Scene scene;
  scene.menu.Show("ConfirmedFriendsScreen");
  SampleFriends& sample = *scene.menu.injector().Get<SampleFriends>();
  for (Friend& person : sample.friends) person.CurrentConfirmationStatus = Friend::ConfirmationStatus::Confirmed;
  scene.menu.CloseAll().Forget();
  scene.Frames(30);
  Object& place = *scene.menu.menu().Find("Popups");
  Template list = Assets().Now<TemplateData>("ConfirmedFriendsScreen");
  size_t before = scene.client.world.objectCount();
  for (auto _ : state) {
    Ref<Object> screen =
        scene.client.world.Instantiate(list, &place, [&](Object& copy) { scene.menu.injector().InjectAllComponents(copy); });
    IScreen& opened = *screen->Get<IScreen>();
    opened.DisableRendering();
    opened.Open().Forget();
    scene.client.world.Frame(0.02);
    state.PauseTiming();
    state.counters["objects"] = double(scene.client.world.objectCount() - before);
    scene.client.world.Destroy(screen);
    scene.Frames(2);
    state.ResumeTiming();
  }
}
BENCHMARK(OpenFortyFriends)->Unit(benchmark::kMicrosecond);

void IdleStepOfTheClient(benchmark::State& state) {
  LogToTerminal(false);
  World world;
  TestWorld localWorld;
  LocalPlayer& player = localWorld->backend.players.Create();
  SocialClient client;
  client.address = "127.0.0.1";
  client.port = localWorld->social.port();
  Task<bool> connecting =
      client.ConnectWithCredentialsAsync(player.id, localWorld->backend.LogIn(player, {}, false)["SessionTicket"].AsText());
  MainLoop::Get().RunUntil([&] { return connecting.Done(); }, 10);
  if (client.State() != SocialClient::States::Connected) return state.SkipWithError("there is no connection");
  size_t before = allocations;
  for (auto _ : state) client.Update();
  state.counters["allocations"] = double(allocations - before);
}
BENCHMARK(IdleStepOfTheClient)->Unit(benchmark::kNanosecond);
}  // namespace
