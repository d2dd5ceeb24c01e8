#include <csignal>
#include <cstdlib>
#include <cstring>
#include <malloc.h>

#include "engine/base/Log.h"
#include "engine/device/App.h"
#include "game/app/storm/EchoesTest.h"
#include "game/app/storm/StormTest.h"

namespace {
/// Reads the seeds to run: STORM=17 runs only that one, and shows its log. STORM="1000 50" runs fifty, beginning with 1000.
std::pair<int, int> Seeds() {
  int first = 1, count = 4;
  const char* wanted = std::getenv("STORM");
  if (wanted && std::sscanf(wanted, "%d %d", &first, &count) == 1) count = 1;
  return {first, first + count};
}

bool IsAmong(std::span<const char* const> known, std::string_view line) {
  return std::ranges::any_of(known, [&](const char* part) { return line.find(part) != line.npos; });
}

/// Prints the seed and the last lines of the log, even if the program crashes.
void TellTheEnd(int signal) {
  std::signal(signal, SIG_DFL);
  if (auto* test = testing::UnitTest::GetInstance()->current_test_info()) std::fprintf(stderr, "In %s:\n", test->name());
  std::vector<std::string> lines = LoggedLines();
  for (size_t i = lines.size() - std::min<size_t>(lines.size(), 60); i < lines.size(); i++)
    std::fprintf(stderr, "  %.300s\n", lines[i].c_str());
}
}  // namespace

StormTest::StormTest() {
#if !__has_feature(address_sanitizer)  // the sanitizer tells more about a crash
  for (int crash : {SIGSEGV, SIGABRT, SIGFPE}) std::signal(crash, TellTheEnd);
#endif
  const char* wanted = std::getenv("STORM");
  LogToTerminal(wanted && !std::strchr(wanted, ' '));
  ExpectLog("");  // the test itself checks all warnings
  LogWarning("--- a storm begins");
  logSink = AddLogSink([this](const LogLine& line) {
    if (line.text.ends_with("has waited long enough, and begins anew")) lastChoice = Time().real;
    bool isEcho = nextBlow > 0 && (net->IsTroubled() || hasSpoiltFile || net->lastSpoilt >= startBegan);
    bool isKnown = isKilled || IsAmong(ordinary, line.text) || (isEcho && IsAmong(echoes, line.text));
    if (line.level >= LogLevel::Warning && !isKnown) complaints.emplace_back(line.text);
  });
  client.canvases.SetScreen({1600, 900});
  WaitForWorkers();
  Random::SeedShared(uint64_t(GetParam()));
  net = std::make_unique<StormNet>(client.world, localWorld);
  OpenServers();
}

StormTest::~StormTest() {
  KillProgram();
  RemoveLogSink(logSink);
  localWorld->games = {};
  net.reset();
}

void StormTest::OpenServers() {
  net->BreakLines();
  localWorld->games = {};
  localWorld.Restart();
  LocalBackend& backend = localWorld->backend;
  localWorld->games = Make<LocalGameServer>(client.world, localWorld->matchmaker, backend, 0, MakeMemoryTransport());
  backend.hasBeginners = isBeginner;
  localWorld->matchmaker.secondsUntilBot = random.Float(1, 20);
  Json config = ParseJson(backend.title.data["Config"]).json;
  config.Set("REGION_DEFS", Json::List());  // measuring the latency to regions needs sockets
  config.Set("PROFILE_PICTURE_SERVICE_UPLOAD_URL", "http://backend/api/Upload");
  backend.title.data["Config"] = config.Text();
  if (GetParam() % 3) backend.title.newPlayer.Set("currencies", Json::Object({{"GC", 30'000}, {"GS", 3'000}, {"RS", 500}}));
}

void StormTest::StartProgram() {
  GameConfig::BACKEND_ADDRESS = "http://backend";  // StormNet finds the right server by the request's path
  GameConfig::MATCHMAKING_SERVICE_PORT = GameConfig::SOCIAL_SERVER_PORT = 1;
  net->SetClock();
  startBegan = lastChoice = Time().real;
  Start();
  while (!GameManager::Instance()) client.world.Frame(0.05);
  GameManager::Instance()->makeTransport = [this] { return net->MakeBattleLine(); };
}

void StormTest::KillProgram() {
  chosen = StormNet::isDiskFull ? "" : Choices();
  isKilled = true;
  net->EndWaits();                        // otherwise their answers would reach the next program
  for (int rest = 0; rest < 2; rest++) {  // the first round may leave something that still ends by itself
    Quit();
    GameDataManager::Instance().SetTables(localWorld->backend.title.tables);  // the game server still needs its tables
    for (int i = 0; i < 20; i++) client.world.Frame(0.05);
  }
  ResetGame();
  App().Quit(false);
  isKilled = isReady = false;
}

void StormTest::CompareChoices() {
  if (isReady == MainMenuManager::DataRetrieved) return;
  isReady = !isReady;
  std::string before = std::exchange(chosen, Choices());
  if (!isReady)
    startBegan = Time().real;
  else if (!before.empty() && !chosen.empty() && before.substr(0, 16) == chosen.substr(0, 16))
    EXPECT_EQ(chosen, before) << "a start has changed the player's teams";
}

bool StormTest::FramesUntil(const std::function<bool()>& condition, double seconds) {
  double end = Time().real + seconds;
  while (!condition()) {
    if (Time().real >= end) return false;
    if (nextBlow > 0 && Time().real >= nextBlow) Strike();
    ExpectAWayOn();
    if (!WaitingAlerts().empty() && random.Whole(0, 40) == 0) AnswerAlert();
    net->SetClock();
    client.world.Frame(random.Whole(0, 99) ? 0.05 : 0.4);
    CompareChoices();
  }
  return true;
}

TEST_P(StormTest, LONG_EveryRoadLeadsHome) {
  StartProgram();
  auto isKnown = [this] { return !localWorld->backend.players.All().empty(); };
  ASSERT_TRUE(isBeginner ? FramesUntil(isKnown, 60) : ComesHome());
  if (isVeteran) KillProgram(), GiveEverything(), StartProgram();
  companion = Make<Companion>(localWorld, Me());
  nextBlow = Time().real + 10;
  for (int act = 0; act < 80 && !HasFailure(); act++) {
    bool isInMenu = CanTap("BattleScreenNavButton") && !IsGuided();
    isInMenu&& random.Whole(0, 1) ? RunErrand() : Act();
    if (random.Whole(0, 15) == 0) CompareBooks();
  }
  Calm();
  EXPECT_TRUE(ComesHome());
  LogInfo("--- {:.1f} home", Time().real);
  if (wasSpoilt) {
    net->BreakLines();  // this makes the game start again
    EXPECT_TRUE(ComesHome());
  }
  ExpectTheTruth();
  size_t used = client.world.All<Component>(true).size();
  KillProgram();
  nextBlow = 0;
  StartProgram();
  EXPECT_TRUE(ComesHome());
  ExpectTheTruth();
  EXPECT_LE(used, client.world.All<Component>(true).size() + 8000) << "more than a new program has, with every screen kept";
  EXPECT_EQ(complaints, std::vector<std::string>());
  localWorld->games->EndRooms(true);
  KillProgram();
  EXPECT_EQ(client.world.All<Component>(true).size(), client.world.All<RoomInterestManagement>().size())
      << "something outlives it";
  EXPECT_LT(mallinfo2().uordblks, 150'000'000u) << "bytes, after so many runs";
  if (HasFailure()) TellTheEnd(0);
}

INSTANTIATE_TEST_SUITE_P(Seeds, StormTest, testing::Range(Seeds().first, Seeds().second), testing::PrintToStringParamName());
