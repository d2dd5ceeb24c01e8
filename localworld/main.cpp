// The local world as a program:
//   vornhelm-world [--port=8100] [--matchmaker=5000] [--games=7777] [--social=14242] [--folder=where its players are kept]
#include <csignal>

#include "engine/base/Log.h"
#include "engine/base/MainLoop.h"
#include "engine/base/Number.h"
#include "engine/device/App.h"
#include "game/base/GameConfig.h"
#include "localworld/LocalWorld.h"

namespace {
volatile std::sig_atomic_t s_stop = 0;

uint16_t PortFrom(const char* argument, int otherwise) {
  return ParseNumber<uint16_t>(App().Argument(argument)).value_or(uint16_t(otherwise));
}

LocalWorld::Options FromArguments() {
  LocalWorld::Options options;
  options.port = PortFrom("--port=", 8100);
  options.matchmakerPort = PortFrom("--matchmaker=", GameConfig::MATCHMAKING_SERVICE_PORT);
  options.socialPort = PortFrom("--social=", GameConfig::SOCIAL_SERVER_PORT);
  std::string folder = App().Argument("--folder=");
  options.backend.folder = folder.empty() ? Files().data.Path("localworld") : std::filesystem::path(folder);
  return options;
}
}  // namespace

int main(int argc, char** argv) {
  App().arguments = {argv + 1, argv + argc};
  std::signal(SIGINT, [](int) { s_stop = 1; });
  std::signal(SIGTERM, [](int) { s_stop = 1; });
  try {
    World frames;
    LocalWorld world(FromArguments());
    world.StartGames(frames, PortFrom("--games=", 7777));
    LogInfo("The local world answers at {}", world.web.address());
    MainLoop::Get().RunInRealTime([] { return s_stop != 0; }, [&](double seconds) { frames.Frame(seconds); });
  } catch (const std::exception& failure) {
    LogError("The local world can't run: {}", failure.what());
    return 1;
  }
  return 0;
}
