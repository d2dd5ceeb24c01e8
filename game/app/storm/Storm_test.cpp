// The whole client and its servers in one process and on one clock, with a player who does anything, in a world where anything
// fails. One seed is one run; docs/checklists.md says how to extend it.
#include <csignal>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <limits>
#include <malloc.h>

#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "engine/device/App.h"
#include "engine/ui/driver/Driver.h"
#include "game/app/ClientTest.h"
#include "game/app/storm/CompanionTest.h"
#include "game/app/storm/HabitsTest.h"
#include "game/app/storm/StormNetTest.h"
#include "game/base/DataKeys.h"
#include "game/battle/monster/MonsterController.h"
#include "game/data/GameDataLookups.h"
#include "game/data/PlayerInventory.h"
#include "game/data/PlayerTeams.h"
#include "game/records/player/PlayfabKeys.h"
#include "game/services/device/FakePhoneStore.h"
#include "game/ui/common/counters/UICurrencyCounter.h"
#include "localworld/battles/Combatant.h"

namespace {
/// STORM=17: only that one, and its log is told. STORM="1000 50": fifty, from the thousandth on.
std::pair<int, int> Seeds() {
  int first = 1, count = 4;
  const char* wanted = std::getenv("STORM");
  if (wanted && std::sscanf(wanted, "%d %d", &first, &count) == 1) count = 1;
  return {first, first + count};
}

struct StormTest : ClientTest, testing::WithParamInterface<int> {
  Random random{uint64_t(GetParam())};
  const bool isBeginner = GetParam() % 4 == 3;  // in the tutorial when the storm begins
  const bool isVeteran = GetParam() % 4 == 1;   // has nearly everything
  std::unique_ptr<StormNet> net;
  Owned<Companion> companion;
  Owned<SocialClient> otherPhone;                        // of the same player
  const float longestPeace = GetParam() % 2 ? 50 : 200;  // seconds between two blows
  double nextBlow = 0;                                   // none before the storm and long after it
  double startBegan = 0;                                 // of the client's present run, in real time
  std::string me;                                        // who has logged out has no device until the next start
  std::string chosen;                                    // the teams when the last run ended; empty when that isn't certain
  bool isKilled = false;
  bool wasSpoilt = false;               // some answers were: the client knows better after its next start
  std::vector<std::string> complaints;  // of the log
  int logSink = 0;

  StormTest();
  ~StormTest() override;

  // The world.
  void OpenServers();
  void KillProgram();
  void Crash();
  void SpoilFile();
  void PlayElsewhere();
  void StartProgram();
  void GiveSomething();
  void GiveEverything();
  void SetStoreMood(FakePhoneStore::Mood mood);
  void Sleep(double seconds);
  void SetClock(TimeSpan ahead);
  void Bewitch();
  bool FramesUntil(const std::function<bool()>& condition, double seconds);
  void Strike();
  void Calm();
  LocalPlayer& Me() {
    if (LocalPlayer* found = localWorld->backend.players.FindIf([](auto& player) { return !player.devices.empty(); }))
      me = found->id;
    return *localWorld->backend.players.Find(me);
  }

  // The player.
  void Act();
  void Do(const std::string& script);
  void RunErrand();
  std::vector<SeenObject> AllIn(const std::string& place);
  std::string AnyIn(const std::string& place);
  void Drag(const std::string& from, const std::string& to);
  void AnswerAlert();
  bool ComesHome();
  bool FollowsGuide();
  static bool IsGuided() {
    return ProjectContext::Exists() && ProjectContext::Instance().injector().Get<UserData>()->IsInTheTutorial();
  }
  void ExpectTheTruth();
  void CompareBooks();
  void ExpectPossessions();
  std::string Choices();
};

/// What may go wrong at any moment.
struct Blow {
  const char* name;
  void (*strike)(StormTest& storm);
};
const Blow blows[] = {
    {"requests are refused", [](StormTest& storm) { storm.net->weather = {.refused = 30}; }},
    {"requests are lost", [](StormTest& storm) { storm.net->weather = {.lost = 30}; }},
    {"answers are lost", [](StormTest& storm) { storm.net->weather = {.cut = 30}; }},
    {"answers are late", [](StormTest& storm) { storm.net->weather = {.late = 30}; }},
    {"requests arrive twice", [](StormTest& storm) { storm.net->weather = {.doubled = 50}; }},
    {"answers are spoilt", [](StormTest& storm) { storm.net->weather = {.spoilt = 30}, storm.wasSpoilt = true; }},
    {"everything arrives", [](StormTest& storm) { storm.net->weather = {}; }},
    {"nothing arrives for a moment", [](StormTest& storm) { storm.net->BeSilent(storm.random.Float(0.5, 14)); }},
    {"nothing arrives for long", [](StormTest& storm) { storm.net->BeSilent(storm.random.Float(15, 60)); }},
    {"answers hang", [](StormTest& storm) { storm.net->weather = {.hung = 20}; }},
    {"all lines break", [](StormTest& storm) { storm.net->BreakLines(); }},
    {"the social server's line breaks", [](StormTest& storm) { storm.net->BreakLines(true, false); }},
    {"the game server's line breaks", [](StormTest& storm) { storm.net->BreakLines(false, true); }},
    {"battles break off", [](StormTest& storm) { storm.localWorld->games->EndRooms(false); }},
    {"battles end", [](StormTest& storm) { storm.localWorld->games->EndRooms(true); }},
    {"the servers restart", [](StormTest& storm) { storm.OpenServers(); }},
    {"the program is killed", [](StormTest& storm) { storm.KillProgram(), storm.GiveSomething(), storm.StartProgram(); }},
    {"the phone sleeps", [](StormTest& storm) { storm.Sleep(storm.random.Float(1, 20)); }},
    {"the phone sleeps long", [](StormTest& storm) { storm.Sleep(storm.random.Float(20, 2000)); }},
    {"the phone sleeps for days", [](StormTest& storm) { storm.Sleep(storm.random.Float(20'000, 200'000)); }},
    {"the phone's disk is full", [](StormTest&) { StormNet::isDiskFull = true; }},
    {"the phone's disk has room", [](StormTest&) { StormNet::isDiskFull = false; }},
    {"the program crashes", [](StormTest& storm) { storm.Crash(), storm.StartProgram(); }},
    {"the player comes with another phone", [](StormTest& storm) { storm.PlayElsewhere(); }},
    {"the player sets the clock", [](StormTest& storm) { storm.SetClock(TimeSpan::Minutes(storm.random.Float(-200, 200))); }},
    {"the player sets the clock right", [](StormTest& storm) { storm.SetClock({}); }},
    {"the phone's store changes its mood",
     [](StormTest& storm) { storm.SetStoreMood(FakePhoneStore::Mood(storm.random.Whole(0, 4))); }},
    {"the program is killed under enemy effects",
     [](StormTest& storm) { storm.Bewitch(), storm.KillProgram(), storm.StartProgram(); }},
};

/// What blows leave in the log.
constexpr const char* echoes[] = {
    "ERROR_GameManagerState: OnEnter",
    "Backend request",
    "[PlayfabService",
    "[GameDataManager",
    "/api/",  // the matchmaker's
    "with matchmaker",
    "The matchmaker gave no usable answer",
    "Matchmaking server didn't respond",
    "MM server didn't respond",
    "the ticket isn't known",
    "the session isn't known",
    "Disconnected from social server",
    "doesn't answer the login",
    "there is no connection to the social server",
    "SocialClient disconnected due to CLIENT_TIMEOUT",
    "The match was found, but its battle never came",
    "RequestUtcTime()",
    "Error retrieving title catalog",
    "Failed uploading profile picture",
    "Error uploading user outfit",
    "Error opening chest - Network error",
    "Error opening egg",
    "GetAdReward",
    "[RewardedAdService]",
    "Error retrieving leader board",
    "Error retrieving hall of fame",
    "Error uploading SeenNews",
    "claiming register reward",
    "Starter request failed",
    "leaves a request unanswered",
    "The connection ends: the server doesn't answer",
    "ClientUpdateProfileLanguage failed",
    "isn't granted yet",  // the store brings the purchase again
    "Error uploading pool config",
    "Error leveling up monster",
    "Error evolving monster",
    "Error learning skill",
    "error recoloring skin",
    "Error purchasing",
    "can't be read",  // a spoilt answer, as the rest
    "bytes, ",
    "expected ",
    "we are not handling its class",
    "FunctionResult is null too",
    "result object is null",
    "asking a service failed",
    "ERROR: ",  // the matchmaker's, without a word
    "error parsing",
    "DeviceNotLinked",  // a request that arrived twice
    "Unlink Device error",
    "Error Unlinking Device",
    "not found in the config file",
    "The settings name no",
    "bad JSON",
    "last one stays",
    "last ones stay",
    "its last answer lacked",
    "with invalid ID",
    "A purchase may have been carried out",
    "Error creating ticket",
    "The settings can't be",  // a spoilt file, or a full disk
    "The setting ",
    "Cached title data is corrupt",
    "The title data can't be kept",
    "not found in title data",
    "Error found when reading shop data from cache",
    "Remote config file not found",
    "Remote manifest not found",
};
/// What any start may say.
constexpr const char* ordinary[] = {
    "Error processing inbox message",                                      // somebody has closed it unopened
    "being unlocked simultaneously",                                       // one of them lies ready
    "PendingChestNotifications is not in sync with pendingLocalNotifica",  // this device forgets them with the program
    "ReceiptAlreadyUsed",                                                  // the store brings again what has been granted
    "GetPlayerProfile",                                                    // of somebody who isn't there any more
    "no base skin found",  // by the game server, which shares the program's tables here: a killed one takes them along
};
bool IsAmong(std::span<const char* const> known, std::string_view line) {
  return std::ranges::any_of(known, [&](const char* part) { return line.find(part) != line.npos; });
}

/// In a crash, too: which run it was, and what happened last.
void TellTheEnd(int signal) {
  std::signal(signal, SIG_DFL);
  if (auto* test = testing::UnitTest::GetInstance()->current_test_info()) std::fprintf(stderr, "In %s:\n", test->name());
  std::vector<std::string> lines = LoggedLines();
  for (size_t i = lines.size() - std::min<size_t>(lines.size(), 60); i < lines.size(); i++)
    std::fprintf(stderr, "  %.300s\n", lines[i].c_str());
}

// --- The world ---

StormTest::StormTest() {
#ifndef __SANITIZE_ADDRESS__  // which tells more
  for (int crash : {SIGSEGV, SIGABRT, SIGFPE}) std::signal(crash, TellTheEnd);
#endif
  const char* wanted = std::getenv("STORM");
  LogToTerminal(wanted && !std::strchr(wanted, ' '));
  ExpectLog("");  // they are looked at here
  LogWarning("--- a storm begins");
  logSink = AddLogSink([this](const LogLine& line) {
    bool isKnown = isKilled || IsAmong(ordinary, line.text) || (nextBlow > 0 && IsAmong(echoes, line.text));
    if (line.level >= LogLevel::Warning && !isKnown) complaints.emplace_back(line.text);
  });
  stage.canvases.SetScreen({1600, 900});
  WaitForWorkers();
  Random::SeedShared(uint64_t(GetParam()));
  net = std::make_unique<StormNet>(stage.world, localWorld);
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
  localWorld->games = Make<LocalGameServer>(stage.world, localWorld->matchmaker, backend, 0, MakeMemoryTransport());
  backend.hasBeginners = isBeginner;
  localWorld->matchmaker.secondsUntilBot = random.Float(1, 20);
  Json config = ParseJson(backend.title.data["Config"]).json;
  config.Set("REGION_DEFS", Json::List());  // their latency is measured with sockets
  config.Set("PROFILE_PICTURE_SERVICE_UPLOAD_URL", "http://backend/api/Upload");
  backend.title.data["Config"] = config.Text();
  if (GetParam() % 3) backend.title.newPlayer.Set("currencies", Json::Object({{"GC", 30'000}, {"GS", 3'000}, {"RS", 500}}));
}

void StormTest::KillProgram() {
  chosen = StormNet::isDiskFull ? "" : Choices();
  isKilled = true;
  for (int rest = 0; rest < 2; rest++) {  // what nobody owns ends by itself, and may leave something
    Quit();
    GameDataManager::Instance().SetTables(localWorld->backend.title.tables);  // the game server goes on, and has its own
    for (int i = 0; i < 20; i++) stage.world.Frame(0.05);
  }
  ResetGame();
  App().Quit(false);
  isKilled = false;
}

/// Without a goodbye: the last changes weren't stored, and a file may be spoilt.
void StormTest::Crash() {
  Folder stored(Files().data.Path("prefs"));
  std::map<std::string, std::string> before;
  for (const std::string& name : stored.List()) before[name] = stored.Read(name);
  KillProgram();
  StormNet::isDiskFull = false;
  chosen.clear();
  std::string paid = Prefs().GetText("DeviceStorePaid", "[]");  // the phone's store isn't ours
  std::destroy_at(&Prefs());
  for (const std::string& name : stored.List()) stored.Delete(name);
  for (auto& [name, text] : before) stored.Write(name, text);
  if (random.Whole(0, 1)) SpoilFile();
  std::construct_at(&Prefs(), stored);
  Prefs().Set("DeviceStorePaid", paid);
}

/// One of them has lost its second half, or holds nothing but zeros.
void StormTest::SpoilFile() {
  std::vector<std::filesystem::path> files;
  for (auto& entry : std::filesystem::recursive_directory_iterator(Files().data.Path(""))) {
    std::string path = entry.path();
    bool isOurs = path.find("localworld") == path.npos && path.find("device-id") == path.npos;  // which a phone itself knows
    if (isOurs && entry.is_regular_file()) files.push_back(entry.path());
  }
  if (files.empty()) return;
  std::ranges::sort(files);
  const std::filesystem::path& file = files[size_t(random.Whole(0, int(files.size()) - 1))];
  LogInfo("--- {} is spoilt", file.filename().string());
  std::string text = ReadFile(file);
  WriteFile(file, random.Whole(0, 1) ? text.substr(0, text.size() / 2) : std::string(text.size(), '\0'));
}

/// Where things happen that this one learns of at its next start.
void StormTest::PlayElsewhere() {
  LocalPlayer& me = Me();
  GiveSomething();
  auto opened =
      std::ranges::find_if(me.inventory, [](auto& item) { return item.ItemClass == "Chest" || item.ItemClass == "Egg"; });
  if (opened != me.inventory.end() && !IsGuided()) me.inventory.erase(opened);
  otherPhone = Make<SocialClient>();
  otherPhone->ConnectWithCredentialsAsync(me.id, localWorld->backend.LogIn(me, {}, false)["SessionTicket"].AsText()).Forget();
  net->lastSpoilt = Time().real;
  wasSpoilt = true;
}

void StormTest::StartProgram() {
  GameConfig::BACKEND_ADDRESS = "http://backend";  // StormNet knows them all by what they are asked
  GameConfig::MATCHMAKING_SERVICE_PORT = GameConfig::SOCIAL_SERVER_PORT = 1;
  net->SetClock();
  startBegan = Time().real;
  Start();
  while (!GameManager::Instance()) stage.world.Frame(0.05);
  GameManager::Instance()->makeTransport = [this] { return net->MakeBattleLine(); };
}

void StormTest::SetStoreMood(FakePhoneStore::Mood mood) {
  Ref<IPhoneStore> store =
      ProjectContext::Exists() ? ProjectContext::Instance().injector().TryGet<IPhoneStore>() : Ref<IPhoneStore>();
  if (store) dynamic_cast<FakePhoneStore&>(*store).mood = mood;
}

/// The client learns of it at its start.
void StormTest::GiveSomething() {
  for (const char* item : {"Chest_11", "Chest_11", "Chest_30", "Egg_5"})
    if (random.Whole(0, 2) == 0) localWorld->backend.Grant(Me(), item);
  if (random.Whole(0, 4) == 0) localWorld->backend.seasons.End();
  LocalPlayer& me = Me();
  Json candy = ParseJson(me.ReadOnlyData(PlayfabKeys::EXP_MAP)).json;
  for (ItemInstanceData& item : me.inventory) {
    if (item.ItemClass != "Monster") continue;
    if (me.ReadOnlyData("TutorialStep") == "DONE") {
      std::string& level = item.CustomData["Level"];
      level = std::to_string(std::min(30, ParseNumber<int>(level).value_or(1) + random.Whole(0, 9)));
    }
    candy.Set(item.ItemInstanceId, candy[item.ItemInstanceId].AsWhole().value_or(0) + 500);
  }
  me.SetReadOnlyData(PlayfabKeys::EXP_MAP, candy.Text());
  for (const char* currency : {"GC", "GS", "RS"}) me.currencies[currency] += 200;
}

/// Monsters of every race and level, some of them grown, with some of what they can learn; and one of each thing.
void StormTest::GiveEverything() {
  LocalBackend& backend = localWorld->backend;
  LocalPlayer& me = Me();
  for (const ItemDefinition& item : backend.title.catalog)
    if (item.ItemClass == "Garment" || item.ItemClass == "MonsterSkin") backend.Grant(me, item.ItemId);
  for (const MonsterDef& race : Tables().MonsterDefs.AsList()) {
    int level = random.Whole(1, 30);
    ItemInstanceData monster =
        backend.Grant(me, GameConfig::MONSTER_ID_PREFIX + GetFirstPreevoRaceIdFromMonster(race.monsterRaceID));
    Json learned = Json::List();
    for (const MonsterSkillDef& skill : Tables().MonsterSkillDefs)
      if (skill.MonsterRaceID == race.monsterRaceID && skill.MinLevel <= level && skill.Price > 0 && random.Whole(0, 1))
        learned.Add(skill.SkillId);
    me.inventory.back().CustomData = {
        {"Level", std::to_string(level)}, {"MonsterRaceID", race.monsterRaceID}, {"LearnedSkills", learned.Text()}};
  }
  me.statistics[FAME_KEY] = 1600;
  for (const char* currency : {"GC", "GS", "RS"}) me.currencies[currency] += 10'000;
}

void StormTest::Sleep(double seconds) {
  App().SetPaused(true);
  if (seconds > 15) net->BreakLines();
  stage.world.Frame(seconds);
  App().SetPaused(false);
}

/// In the phone's settings: the game rests meanwhile.
void StormTest::SetClock(TimeSpan ahead) {
  App().SetPaused(true);
  net->ahead = ahead;
  net->SetClock();
  App().SetPaused(false);
}

/// Lasting effects of the enemy come over the player's monster, if it fights.
void StormTest::Bewitch() {
  BattleRoom* room = localWorld->games->RoomOf(Me().id);
  if (!room || !room->battle().IsFighting()) return;  // before, nothing can reach a monster
  for (size_t side : {0, 1}) {
    if (room->player(side).PlayerId() != Me().id) continue;
    MonsterController &own = *room->player(side).Monster(), &enemy = *room->player(1 - side).Monster();
    const std::vector<BuffDef>& effects = room->battle().tables().BuffDefs.AsList();
    for (int i = 0; i < 3; i++)
      own.Buffs().Add(*enemy.GetSkill(0), effects[size_t(random.Whole(0, int(effects.size()) - 1))].ID());
  }
  FramesUntil([] { return false; }, 0.5);
}

bool StormTest::FramesUntil(const std::function<bool()>& condition, double seconds) {
  double end = Time().real + seconds;
  while (!condition()) {
    if (Time().real >= end) return false;
    if (nextBlow > 0 && Time().real >= nextBlow) Strike();
    if (!WaitingAlerts().empty() && random.Whole(0, 40) == 0) AnswerAlert();
    net->SetClock();
    bool wasReady = MainMenuManager::DataRetrieved;
    stage.world.Frame(random.Whole(0, 99) ? 0.05 : 0.4);
    if (wasReady == MainMenuManager::DataRetrieved) continue;
    std::string before = std::exchange(chosen, Choices());
    if (wasReady)
      startBegan = Time().real;
    else if (!before.empty() && !chosen.empty() && before.substr(0, 16) == chosen.substr(0, 16))
      EXPECT_EQ(chosen, before) << "a start has changed the player's teams";
  }
  return true;
}

void StormTest::Strike() {
  const Blow& blow = blows[random.Whole(0, int(std::size(blows)) - 1)];
  nextBlow = Time().real + random.Float(1, longestPeace);
  LogInfo("--- {:.1f} {}", Time().real, blow.name);
  blow.strike(*this);
}

void StormTest::Calm() {
  LogInfo("--- {:.1f} calm", Time().real);
  net->weather = {};
  net->BeSilent(0);
  net->ahead = {};
  companion = {};
  otherPhone = {};
  StormNet::isDiskFull = false;
  nextBlow = std::numeric_limits<double>::infinity();  // but echoes may still come
}

// --- The player ---

/// A press there would reach it.
bool CanBeTapped(const SeenObject& seen) {
  std::vector<Object*> hits = Hits(seen.pixels.center());
  Object* receiver = ReceiverOf(seen.object);
  return receiver && !hits.empty() && ReceiverOf(hits[0]) == receiver;
}
bool CanTap(const char* name) { return std::ranges::any_of(SeenObjects(name), CanBeTapped); }

/// Two popups may have buttons of one name.
std::string PathOf(const Object& object) { return object.parent() ? PathOf(*object.parent()) + "/" + object.name : object.name; }

void StormTest::Do(const std::string& script) {
  LogInfo("--- {:.1f} {}", Time().real, script);
  Driver driver(stage, ReadDriveScript(script, "the storm"));
  Task<> playing = driver.Run();
  FramesUntil([&] { return playing.Done(); }, 60);
  if (App().QuitAsked()) KillProgram(), StartProgram();
}

void StormTest::Act() {
  std::vector<const Habit*> possible;
  for (const Habit& habit : habits)
    if (!*habit.sees || !SeenObjects(habit.sees).empty()) possible.insert(possible.end(), size_t(habit.weight), &habit);
  std::string does = possible[size_t(random.Whole(0, int(possible.size()) - 1))]->does;
  if (does.starts_with("random")) does += " " + std::to_string(random.Whole(1, 1'000'000));
  Do(does);
}

/// What can be tapped there, once there is something.
std::vector<SeenObject> StormTest::AllIn(const std::string& place) {
  std::vector<SeenObject> found;
  FramesUntil(
      [&] {
        for (const SeenObject& seen : SeenObjects())
          if (seen.object->parent() && PathOf(*seen.object->parent()).ends_with(place) && CanBeTapped(seen))
            found.push_back(seen);
        return !found.empty();
      },
      3);
  return found;
}

std::string StormTest::AnyIn(const std::string& place) {
  std::vector<SeenObject> choice = AllIn(place);
  return choice.empty() ? place : PathOf(*choice[size_t(random.Whole(0, int(choice.size()) - 1))].object);
}

/// Something of one place over something of another. Anything may happen meanwhile.
void StormTest::Drag(const std::string& from, const std::string& to) {
  std::vector<SeenObject> cards = AllIn(from), targets = AllIn(to);
  if (cards.empty() || targets.empty()) return;
  Vec2 start = cards[size_t(random.Whole(0, int(cards.size()) - 1))].pixels.center();
  Vec2 end = targets[size_t(random.Whole(0, int(targets.size()) - 1))].pixels.center();
  LogInfo("--- {:.1f} drag {} {}", Time().real, from, to);
  constexpr int steps = 4;
  stage.input.Press(start);
  for (int step = 1; step <= steps; step++) {
    FramesUntil([] { return false; }, 0.1);
    stage.input.Move(glm::mix(start, end, float(step) / steps));
  }
  FramesUntil([] { return false; }, random.Whole(0, 3) ? 0.1 : 2);
  stage.input.Release(end);
  FramesUntil([] { return false; }, 0.2);
}

void StormTest::RunErrand() {
  std::string errand = errands[random.Whole(0, int(std::size(errands)) - 1)];
  for (std::string_view word : Split(errand, ' ')) {
    std::string step(word);
    if (size_t sign = step.find('>'); sign != step.npos) {
      Drag(step.substr(0, sign), step.substr(sign + 1));
      continue;
    }
    if (size_t sign = step.find('='); sign != step.npos) {
      Do("type " + step.substr(0, sign) + " " + step.substr(sign + 1));
      continue;
    }
    if (step.ends_with("/?")) step = AnyIn(step.substr(0, step.size() - 2));
    Do("may " + step);
  }
}

void StormTest::AnswerAlert() {
  WaitingAlert alert = WaitingAlerts().front();
  WaitingAlerts().erase(WaitingAlerts().begin());
  alert.answer.Set(random.Whole(0, int(alert.buttons.size()) - 1));
}

/// A new player does what the guide shows. False when that is nothing special.
bool StormTest::FollowsGuide() {
  constexpr const char* lit =
      "MonsterTeamNavButton Place1 Place2 LevelUpButton CustomizationButton First/Roll BoxSlot_1 EggSlot BattleButton "
      "BattleScreenNavButton WardrobeButton f_cap_red m_cap_red Buttons/Team Skill1 Skill2 Skill3";
  constexpr const char* free =
      "Accept StartButton TutorialMatchmakingScreen/BattleButton ReRollConfirmationPopup/Roll Keep EggHatchWindow "
      "MonsterLevelUpWindow BoxSlot_1 EggSlot";
  auto sees = [](const char* name) { return !SeenObjects(name).empty(); };
  if (!WaitingAlerts().empty() || (CanTap("Close") && !sees("ReRollConfirmationPopup"))) return false;
  if (sees("Drag")) return Do("drag TeamElement_InBattle DamageInfos/MyNumbers"), true;
  if (sees("CharacterCreationScreen")) return Do("type Nick Mika\npause 3\nmay Next"), true;
  if (sees("Bubble/GoOn")) return Do("tap Bubble"), true;
  if (sees("Skill1") && !sees("Dark")) return Do("until End/Leave 15 Skill1 Skill2"), true;
  for (std::string_view way : Split(sees("Dark") ? lit : free, ' '))
    if (CanTap(std::string(way).c_str())) return Do("may " + std::string(way)), true;
  return false;
}

/// By somebody who only wants to go there. New players finish the tutorial first.
bool StormTest::ComesHome() {
  auto isHome = [] {
    return MainMenuManager::DataRetrieved && WaitingAlerts().empty() && CanTap("BattleButton") && !IsGuided() &&
           SeenObjects("Tutorial/Above").empty();
  };
  constexpr const char* ways[] = {"End/Leave",
                                  "Content/Open",
                                  "Keep",
                                  "Stay",
                                  "MonsterLevelUpWindow",
                                  "MonsterEvolutionWindow",
                                  "Cancel",
                                  "Close",
                                  "Accept",
                                  "ChestOpenWindow",
                                  "BattleScreenNavButton",
                                  "Back",
                                  "Skill1"};
  for (double end = Time().real + (isBeginner ? 3000 : 300); Time().real < end;) {
    if (!FramesUntil([&] { return !isHome(); }, 4)) return true;
    if (FramesUntil(isHome, 2)) continue;
    if (isBeginner && IsGuided() && FollowsGuide()) continue;
    std::string way = "back";
    for (size_t i = std::size(ways); i-- > 0;)
      for (const SeenObject& seen : SeenObjects(ways[i]))
        if (CanBeTapped(seen)) way = "may " + PathOf(*seen.object);
    Do(way);
  }
  LogInfo("--- instead of the home screen, this shows:\n{}", SeenTree());
  return false;
}

/// What became of a monster.
std::string Grown(const MonsterData& monster) {
  std::string text = fmt::format("race {} level {} skills", monster.monsterRaceID, monster.level);
  for (int skill : monster.learnedSkills) text += fmt::format(" {}", skill);
  for (auto& [skin, options] : monster.skinGeneratedChromas)
    for (auto& option : options) text += option ? fmt::format(" {} {}", skin, option->chromaIndex) : " -";
  return text;
}

/// What a monster wears of all that.
std::string Equipped(const MonsterData& monster) {
  std::string text =
      fmt::format("race {} {} level {} style {}:", monster.monsterRaceID, monster.nickName, monster.level, monster.styleID);
  for (int slot = 0; slot < 4; slot++) text += fmt::format(" {}", monster.GetSkill(slot));
  for (auto& [attribute, level] : monster.attributeLevels) text += fmt::format(" {}={}", NameOf(attribute), level.baseValue);
  text += fmt::format(" {} {}:", monster.SelectedSkinData.skinId, monster.SelectedSkinData.chromaIndex);
  for (int colour : monster.SelectedSkinData.ColorIndices) text += std::to_string(colour);
  return text;
}

/// The player's id and teams; nothing while they may have come from a spoilt answer.
std::string StormTest::Choices() {
  if (!ProjectContext::Exists() || IsGuided() || net->lastSpoilt >= startBegan) return {};
  UserData& user = *ProjectContext::Instance().injector().Get<UserData>();
  std::string text = user.PlayerId + " team " + std::to_string(user.SelectedTeamIndex);
  for (const std::shared_ptr<MonsterTeamData>& team : user.Teams)
    for (size_t i = 0; i < std::min<size_t>(team->monsterEntries.size(), MonsterTeamData::MAX_MONSTERS_PER_TEAM); i++)
      text += (i ? " " : "\n") + std::string(team->monsterEntries[i].MonsterUID);
  return text;
}

/// The client knows what the player has.
void StormTest::ExpectPossessions() {
  UserData& user = *ProjectContext::Instance().injector().Get<UserData>();
  LocalPlayer& player = Me();
  for (const char* currency : {"GC", "GS", "RS"}) EXPECT_EQ(user.Balance(currency), player.currencies[currency]) << currency;
  std::vector<std::string> owned, known;
  for (const ItemInstanceData& item : player.inventory)
    if (std::string_view("Monster Chest Egg Garment").find(item.ItemClass) != std::string_view::npos)
      owned.push_back(item.ItemInstanceId);
  for (auto& chest : user.Chests) known.push_back(chest->ItemInstanceId);
  for (auto& egg : user.Eggs) known.push_back(egg->ItemInstanceId);
  for (auto& monster : user.MonsterPool) known.push_back(monster->monsterUID);
  for (auto& garment : user.Inventory) known.push_back(garment->UID);
  std::ranges::sort(owned);
  std::ranges::sort(known);
  EXPECT_EQ(known, owned);
  for (const ItemInstanceData& item : player.inventory) {
    std::shared_ptr<MonsterData> shown = user.FindMonster(item.ItemInstanceId);
    if (shown) EXPECT_EQ(Grown(*shown), Grown(*ParseMonster(item, {})));
  }
}

/// Also between two blows, once every request has come to an end.
void StormTest::CompareBooks() {
  StormNet::Weather weather = std::exchange(net->weather, {});
  double blow = std::exchange(nextBlow, std::numeric_limits<double>::infinity());
  auto isInMenu = [] {
    return GameManager::Instance()->CurrentState() == GameStateTag::IN_MENU && MainMenuManager::DataRetrieved;
  };
  FramesUntil([] { return false; }, 50);
  bool isSettled = isInMenu();  // one that has just begun may be asking once more
  FramesUntil([] { return false; }, 10);
  if (isSettled && isInMenu() && !IsGuided() && WaitingAlerts().empty() && net->lastSpoilt < startBegan && !net->IsSilent()) {
    LogInfo("--- {:.1f} the books are compared", Time().real);
    ExpectPossessions();
  }
  net->weather = weather;
  nextBlow = blow + 60;
}

/// What can be tapped at home, and what the player has.
void StormTest::ExpectTheTruth() {
  for (const SeenObject& seen : SeenObjects())
    if (ReceiverOf(seen.object) == seen.object && !CanBeTapped(seen)) ADD_FAILURE() << seen.object->LogName() << " is covered";
  UserData& user = *ProjectContext::Instance().injector().Get<UserData>();
  LocalPlayer& player = Me();
  EXPECT_TRUE(FramesUntil([&] { return !user.hasUnsentOutfits; }, 120));
  EXPECT_EQ(SkinOf(player), user.CharacterConfig.Skin);
  EXPECT_EQ(OutfitOf(player, user.CharacterConfig.Skin.gender), *user.CharacterConfig.GetCurrentOutfit());
  auto isPaidFor = [&] { return Prefs().GetText("DeviceStorePaid").find(player.id) != std::string::npos; };
  bool isDelivered = FramesUntil([&] { return !isPaidFor(); }, 100);  // what another account has paid waits for that one
  if (nextBlow == 0) EXPECT_TRUE(isDelivered) << "paid, and never handed out";  // some orders only come with the next start
  for (auto [counter, currency] : {std::pair("Gold", "GC"), std::pair("Gems", "GS"), std::pair("Stones", "RS")}) {
    std::string balance = UICurrencyCounter::Format(player.currencies[currency]);
    auto shown = [&] { return stage.world.Named(counter)->Find("Amount")->Get<Label>()->text(); };
    FramesUntil([&] { return shown() == balance; }, 10);  // what flies there is counted in
    EXPECT_EQ(shown(), balance) << counter;
  }
  if (!user.hasUnsentTeams) {  // of whoever has hatched since, the next visit of the team's screen tells
    EXPECT_EQ(player.data[PlayfabKeys::TEAMS].Value, user.GetPoolConfigDictionary()[PlayfabKeys::TEAMS]);
    EXPECT_EQ(player.data[PlayfabKeys::SELECTED_TEAM].Value, std::to_string(user.SelectedTeamIndex));
    std::array<std::shared_ptr<MonsterData>, MonsterTeamData::MAX_MONSTERS_PER_TEAM> shown = TeamMembers(user);
    MonsterTeamInBattle fighting = CombatantFor(player).team;
    for (size_t i = 0; i < shown.size(); i++)
      EXPECT_EQ(shown[i] ? Equipped(*shown[i]) : "", fighting.monsters[i] ? Equipped(*fighting.monsters[i]) : "")
          << "place " << i;
  }
  ExpectPossessions();
}
}  // namespace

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
    net->BreakLines();  // after which the game starts anew
    EXPECT_TRUE(ComesHome());
  }
  ExpectTheTruth();
  size_t used = stage.world.All<Component>(true).size();
  KillProgram();
  nextBlow = 0;
  StartProgram();
  EXPECT_TRUE(ComesHome());
  ExpectTheTruth();
  EXPECT_LE(used, stage.world.All<Component>(true).size() + 8000) << "more than a new program has, with every screen kept";
  EXPECT_EQ(complaints, std::vector<std::string>());
  localWorld->games->EndRooms(true);
  KillProgram();
  EXPECT_EQ(stage.world.All<Component>(true).size(), stage.world.All<RoomInterestManagement>().size()) << "something outlives it";
  EXPECT_LT(mallinfo2().uordblks, 150'000'000u) << "bytes, after so many runs";
  if (HasFailure()) TellTheEnd(0);
}

INSTANTIATE_TEST_SUITE_P(Seeds, StormTest, testing::Range(Seeds().first, Seeds().second), testing::PrintToStringParamName());
