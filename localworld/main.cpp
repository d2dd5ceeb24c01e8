// The program that runs the local world. --help lists its options.
#include <csignal>
#include <fmt/format.h>
#include <iostream>

#include "engine/assets/Content.h"
#include "engine/base/Log.h"
#include "engine/base/MainLoop.h"
#include "engine/base/Number.h"
#include "engine/device/App.h"
#include "engine/objects/TemplateData.h"
#include "game/base/GameConfig.h"
#include "game/battle/classes.h"
#include "game/data/GameDataManager.h"
#include "game/data/classes.h"
#include "localworld/LocalWorld.h"

namespace {
struct Option {
  std::string_view name, example, meaning;
};
constexpr Option allOptions[] = {
    {"--port=", "8100", "the backend's port"},
    {"--matchmaker=", "5000", "the matchmaker's port"},
    {"--games=", "7777", "the game server's port"},
    {"--social=", "14242", "the social server's port"},
    {"--folder=", "FOLDER", "where its players are kept"},
    {"--beginners=", "no", "new players skip the tutorial, and have what it gives"},
    {"--patience=", "1.5", "seconds after which who finds nobody meets a bot"},
    {"--line=", "PORT", "where players are sent instead of the game server's port: a bad line in front of it"},
};

/// If there is an unknown word, such as --help, this prints all options and returns false.
bool KnowsAll(const std::vector<std::string>& words) {
  auto isKnown = [](const std::string& word) {
    return std::ranges::any_of(allOptions, [&](const Option& option) { return word.starts_with(option.name); });
  };
  if (std::ranges::all_of(words, isKnown)) return true;
  std::cout << "vornhelm-world [OPTION]…\n";
  for (const Option& each : allOptions)
    std::cout << fmt::format("  {:20} {}\n", fmt::format("{}{}", each.name, each.example), each.meaning);
  return false;
}

volatile std::sig_atomic_t s_stop = 0;

uint16_t NumberFrom(const char* argument, int otherwise) {
  return ParseNumber<uint16_t>(App().Argument(argument)).value_or(uint16_t(otherwise));
}

LocalWorld::Options FromArguments() {
  LocalWorld::Options options;
  options.port = NumberFrom("--port=", 8100);
  options.matchmakerPort = NumberFrom("--matchmaker=", GameConfig::MATCHMAKING_SERVICE_PORT);
  options.socialPort = NumberFrom("--social=", GameConfig::SOCIAL_SERVER_PORT);
  std::string folder = App().Argument("--folder=");
  options.backend.folder = folder.empty() ? Files().data.Path("localworld") : folder;
  options.backend.hasBeginners = App().Argument("--beginners=") != "no";
  return options;
}
/// Loads what battles need: the title's tables, and the sizes of monsters.
void LoadDefinitions(const TitleData& title) {
  RegisterTemplateLoaders();
  RegisterDataClasses();
  RegisterBattleClasses();
  AddContent();
  Findings report;
  std::shared_ptr<const DefinitionTables> tables = ReadDefinitionTables(title, report);
  if (!tables) throw std::runtime_error(report.Text());
  GameDataManager::Instance().SetTables(tables);
  Task<bool> skins = GameDataManager::Instance().LoadSkins();
  Task<bool> looks = GameDataManager::Instance().AsyncLoadItemDefs();  // what bots can wear
  MainLoop::Get().RunUntil([&] { return skins.Done() && looks.Done(); }, 30);
}
}  // namespace

int main(int argc, char** argv) {
  App().arguments = {argv + 1, argv + argc};
  if (!KnowsAll(App().arguments)) return std::ranges::count(App().arguments, "--help") > 0 ? 0 : 2;
  ShowNamedLoggers(true);  // also log what happens in battles
  std::signal(SIGINT, [](int) { s_stop = 1; });
  std::signal(SIGTERM, [](int) { s_stop = 1; });
  try {
    World frames;
    LocalWorld world(FromArguments());
    LoadDefinitions(world.backend.title.data);
    world.matchmaker.secondsUntilBot =
        ParseNumber<double>(App().Argument("--patience=")).value_or(world.matchmaker.secondsUntilBot);
    world.StartGames(frames, NumberFrom("--games=", 7777));
    world.matchmaker.gameServerPort = NumberFrom("--line=", world.matchmaker.gameServerPort);
    LogInfo("The local world answers at {}", world.web.address());
    MainLoop::Get().RunInRealTime([] { return s_stop != 0; }, [&](double seconds) { frames.Frame(seconds); });
  } catch (const std::exception& failure) {
    LogError("The local world can't run: {}", failure.what());
    return 1;
  }
  return 0;
}
