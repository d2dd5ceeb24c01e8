#include <filesystem>
#include <limits>

#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/device/App.h"
#include "game/app/storm/StormTest.h"
#include "game/base/DataKeys.h"
#include "game/battle/monster/MonsterController.h"
#include "game/data/GameDataLookups.h"

namespace {
/// Something that may go wrong at any time.
struct Blow {
  const char* name;
  void (*strike)(StormTest& storm);
};
const Blow blows[] = {
    {"requests are refused", [](StormTest& storm) { storm.net->weather.refused = 30; }},
    {"requests are lost", [](StormTest& storm) { storm.net->weather.lost = 30; }},
    {"answers are lost", [](StormTest& storm) { storm.net->weather.cut = 30; }},
    {"answers are late", [](StormTest& storm) { storm.net->weather.late = 30; }},
    {"requests arrive twice", [](StormTest& storm) { storm.net->weather.doubled = 50; }},
    {"answers are spoilt", [](StormTest& storm) { storm.net->weather.spoilt = 30, storm.wasSpoilt = true; }},
    {"everything arrives", [](StormTest& storm) { storm.net->weather = {}; }},
    {"nothing arrives for a moment", [](StormTest& storm) { storm.net->BeSilent(storm.random.Float(0.5, 14)); }},
    {"nothing arrives for long", [](StormTest& storm) { storm.net->BeSilent(storm.random.Float(15, 60)); }},
    {"answers hang", [](StormTest& storm) { storm.net->weather.hung = 20; }},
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
}  // namespace

void StormTest::Strike() {
  nextBlow = Time().real + random.Float(1, longestPeace);
  if (random.Whole(0, 1)) net->weather = {};  // otherwise the new fault is added to the present ones
  for (int count = random.Whole(1, 2); count > 0; count--) {
    const Blow& blow = blows[random.Whole(0, int(std::size(blows)) - 1)];
    LogInfo("--- {:.1f} {}", Time().real, blow.name);
    net->SetTroubled();
    blow.strike(*this);
  }
}

void StormTest::Calm() {
  LogInfo("--- {:.1f} calm", Time().real);
  net->weather = {};
  net->BeSilent(0);
  net->EndWaits();
  net->ahead = {};
  companion = {};
  otherPhone = {};
  StormNet::isDiskFull = false;
  nextBlow = std::numeric_limits<double>::infinity();  // nothing more fails, but the log may still report what has failed before
}

/// The program ends without a warning. The last changes of its settings are lost, and a file may be damaged.
void StormTest::Crash() {
  Folder stored(Files().data.Path("prefs"));
  std::map<std::string, std::string> before;
  for (const std::string& name : stored.List()) before[name] = stored.Read(name);
  KillProgram();
  StormNet::isDiskFull = false;
  chosen.clear();
  std::string paid = Prefs().GetText("DeviceStorePaid", "[]");  // belongs to the phone's store and not to the game
  std::destroy_at(&Prefs());
  for (const std::string& name : stored.List()) stored.Delete(name);
  for (auto& [name, text] : before) stored.Write(name, text);
  if (random.Whole(0, 1)) SpoilFile();
  std::construct_at(&Prefs(), stored);
  Prefs().Set("DeviceStorePaid", paid);
}

/// Cuts off the second half of a file, or fills it with zeros.
void StormTest::SpoilFile() {
  std::vector<std::filesystem::path> files;
  for (auto& entry : std::filesystem::recursive_directory_iterator(Files().data.Path(""))) {
    std::string path = entry.path();
    bool isOurs = path.find("localworld") == path.npos && path.find("device-id") == path.npos;  // not the servers' or the phone's
    if (isOurs && entry.is_regular_file()) files.push_back(entry.path());
  }
  if (files.empty()) return;
  std::ranges::sort(files);
  const std::filesystem::path& file = files[size_t(random.Whole(0, int(files.size()) - 1))];
  LogInfo("--- {} is spoilt", file.filename().string());
  hasSpoiltFile = true;
  std::string text = ReadFile(file);
  WriteFile(file, random.Whole(0, 1) ? text.substr(0, text.size() / 2) : std::string(text.size(), '\0'));
}

/// The player uses another device. The client only learns of it at its next start.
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

/// Gives the player some items and money. The client learns of it when it fetches the player's data.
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

/// Gives the player monsters of all races with different levels and skills, and all clothes and skins.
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

void StormTest::SetStoreMood(FakePhoneStore::Mood mood) {
  Ref<IPhoneStore> store = ProjectContext::Find<IPhoneStore>();
  if (store) dynamic_cast<FakePhoneStore&>(*store).mood = mood;
}

void StormTest::Sleep(double seconds) {
  App().SetPaused(true);
  if (seconds > 15) net->BreakLines();
  net->SetTroubled(seconds);
  client.world.Frame(seconds);
  App().SetPaused(false);
  CompareChoices();  // the game may have begun anew
}

/// The player changes the phone's clock in its settings, while the game is in the background.
void StormTest::SetClock(TimeSpan ahead) {
  App().SetPaused(true);
  net->ahead = ahead;
  net->SetClock();
  App().SetPaused(false);
}

/// Gives the player's fighting monster lasting effects of the enemy's skills.
void StormTest::Bewitch() {
  BattleRoom* room = localWorld->games->RoomOf(Me().id);
  if (!room || !room->battle().IsFighting()) return;  // before the fight, monsters can't have effects
  for (size_t side : {0, 1}) {
    if (room->player(side).PlayerId() != Me().id) continue;
    MonsterController &own = *room->player(side).Monster(), &enemy = *room->player(1 - side).Monster();
    const std::vector<BuffDef>& effects = room->battle().tables().BuffDefs.AsList();
    for (int i = 0; i < 3; i++)
      own.Buffs().Add(*enemy.GetSkill(0), effects[size_t(random.Whole(0, int(effects.size()) - 1))].ID());
  }
  FramesUntil([] { return false; }, 0.5);
}
