// Leaves out, empties or changes one member after another in all of the backend's answers during the start. This must never
// change what is stored for the player, and the next undisturbed start must show it.
#include <algorithm>
#include <set>

#include "engine/device/Prefs.h"
#include "game/app/ClientTest.h"
#include "game/app/SpoilingTest.h"

namespace {
/// Where a member stands in an answer. If a list has several of the same kind, this is the first.
struct Place {
  std::string call;
  int answer = 0;  // counts the answers to that call
  std::vector<size_t> path;
  std::string name;
};

class PlaceSearch {
 public:
  std::vector<Place> places;

  void Visit(const Json& json, const Place& at) {
    for (size_t i = 0; i < json.items().size(); i++) Visit(json.items()[i], Below(at, i, "[]"));
    for (size_t i = 0; i < json.members().size(); i++) {
      auto& [name, value] = json.members()[i];
      Place member = Below(at, i, "." + name);
      if (m_seen.insert(member.name).second) places.push_back(member);
      Visit(value, member);
    }
  }

 private:
  static Place Below(Place place, size_t index, const std::string& name) {
    place.path.push_back(index);
    place.name += name;
    return place;
  }
  std::set<std::string> m_seen;
};

struct SpoiltAnswersTest : ClientTest {
  std::vector<Asset<Sprite>> pictures;  // keeps them loaded, so that not every start reads them again

  using Change = std::function<std::string(const std::string& call, int answer, std::string body)>;

  /// Replaces the menu by one without screens.
  SpoiltAnswersTest() {
    Files().cache.Write("BareMenu.scene",
                        "Object Menu\n"
                        "  SceneContext Context  Installers=[Services]\n"
                        "    MenuServicesInstaller Services\n"
                        "  MainMenuManager MainMenuManager\n");
    Assets().catalogue.Add({"Menu", "scene", Files().cache.Path("BareMenu.scene"), {}, {}});
  }
  ~SpoiltAnswersTest() override { ForgetTitle(); }

  static void ForgetTitle() {
    Files().data.Delete("TitleData");
    Prefs().Remove("CachedCatalog");
  }
  /// Starts a new process on the same device. True if it reaches the menu, or an alert that offers to try again.
  bool StartAnew(const Change& change) {
    Quit();
    FindLocalWorld();
    auto answers = std::make_shared<std::map<std::string, int>>();
    localWorld->backend.faults.Clear();
    localWorld->backend.faults.Add({.times = 0, .change = [change, answers](const std::string& call, std::string body) {
                                      return change(call, (*answers)[call]++, std::move(body));
                                    }});
    Start();
    bool arrived = FramesUntil([] { return MainMenuManager::DataRetrieved || !WaitingAlerts().empty(); }, 3000, 0.5);
    FramesUntil([] { return false; }, 3);  // lets it send what it wants to store
    return arrived;
  }
  bool StartHealthy() {
    bool arrived = StartAnew([](auto&, int, std::string body) { return body; });
    for (const WaitingAlert& alert : WaitingAlerts()) ADD_FAILURE() << alert.text;
    return arrived && MainMenuManager::DataRetrieved;
  }

  void HoldPictures() {
    GameDataManager& data = GameDataManager::Instance();
    for (auto* some : {&data.AttributeIcons, &data.EggSprites, &data.ShopBundleSprites, &data.ChestSprites})
      pictures.insert(pictures.end(), some->begin(), some->end());
    pictures.push_back(MainMenuManager::Instance().BackgroundImage());
    for (const char* address : {"LoadingScreenBackground", "MenuBackgrounds/arena0", "MenuBackgrounds/arena1"})
      if (Assets().Knows<Sprite>(address)) pictures.push_back(Assets().Now<Sprite>(address));
  }

  LocalPlayer& Owner() {
    return *localWorld->backend.players.FindIf([](auto&) { return true; });
  }
  /// Gives the data of all players at the backend.
  std::string Stored() {
    std::string all;
    for (auto& [id, player] : localWorld->backend.players.All()) {
      LocalPlayer copy = player;
      copy.lastLogin = {};
      all += WriteJson(copy).Text(1);
    }
    return all;
  }
  /// Gives what the device stores for the next start.
  static std::string Kept() {
    return (Files().data.Has("TitleData") ? Files().data.Read("TitleData") : "") + Prefs().GetText("CachedCatalog");
  }
  static std::string Shown() {
    const UserData& player = *ProjectContext::Instance().injector().Get<UserData>();
    const CharacterConfig& look = player.CharacterConfig;
    std::string all = fmt::format("{} gold, {} wins, {} fame, {}, team {}, {}\n", player.Gold(), player.Wins, player.HighestFame,
                                  NameOf(player.tutorialStep), player.SelectedTeamIndex, player.favoriteMonster);
    for (auto& monster : player.MonsterPool)
      all += fmt::format("{} {} {}\n", monster->monsterUID.text(), monster->nickName.text(), monster->totalCandy);
    for (auto& chest : player.Chests) all += chest->ItemInstanceId + chest->StartUnlockingTimestamp.Text();
    for (auto& egg : player.Eggs) all += egg->ItemInstanceId;
    for (auto& item : player.Inventory) all += item->ItemDefId;
    all += WriteJson(player.Teams).Text() + WriteJson(player.MonsterSkins).Text() + WriteJson(player.SeenNews.ToList()).Text();
    all += WriteJson(player.MessageInbox).Text() + WriteJson(look.Skin).Text() + WriteJson(*look.GetCurrentOutfit()).Text();
    return all + WriteJson(GameDataManager::Instance().LegacyCatalog).Text();
  }
};

/// Gives the player something of each kind.
void Fill(LocalPlayer& player) {
  Json whole = ParseJson(ReadFile("game/data/PlayerData_fuzz.seeds/whole.json")).json;
  ReadJson(whole["UserInventory"], player.inventory).ThrowIfAny();
  ReadJson(whole["UserData"], player.data).ThrowIfAny();
  ReadJson(whole["UserReadOnlyData"], player.readOnlyData).ThrowIfAny();
  player.statistics["Wins"] = 3;
  player.SetReadOnlyData("TutorialProgress", "40");
  player.SetData("FavoriteMonster", "0:a");
  player.SetData("MessageInbox", R"([{"Type":0,"Data":{"PreviousFame":7}}])");
  player.SetData("male_trainerOutfits", R"([{},{},{"equippedClothes":["m_cap_red"]}])");
}

/// All answers together take too long, so each share of them is a test of its own.
constexpr int shares = 16;
struct SpoiltAnswersShare : SpoiltAnswersTest, testing::WithParamInterface<int> {};
}  // namespace

TEST_P(SpoiltAnswersShare, LONG_CostThePlayerNothing) {
  ASSERT_TRUE(StartHealthy());
  HoldPictures();
  Fill(Owner());
  ForgetTitle();
  PlaceSearch search;
  ASSERT_TRUE(StartAnew([&](const std::string& call, int answer, std::string body) {
    search.Visit(ParseJson(body).json, {call, answer, {}, call + std::to_string(answer + 1)});
    return body;
  }));
  const std::string stored = Stored(), shown = Shown(), kept = Kept();
  ASSERT_GT(search.places.size(), 100u);
  ExpectLog("");  // any warning may be logged

  for (size_t i = size_t(GetParam()); i < search.places.size(); i += shares)
    for (Spoiling how : {Spoiling::LeaveOut, Spoiling::Empty, Spoiling::Retype}) {
      const Place& place = search.places[i];
      bool isRecord = place.path.size() == 4;             // a single value of the player or the title, such as "Teams"
      if (!isRecord && how != Spoiling(i % 3)) continue;  // all others are only damaged in one way
      SCOPED_TRACE(place.name + " " + std::string(NameOf(how)));
      ForgetTitle();
      ASSERT_TRUE(StartAnew([&](const std::string& call, int answer, std::string body) {
        bool isMeant = call == place.call && answer == place.answer;
        return isMeant ? Spoil(ParseJson(body).json, place.path, how).Text() : body;
      }));
      ASSERT_EQ(Stored(), stored);
      if (Kept() == kept) continue;  // the device has stored nothing wrong, so the next start needn't be tested
      ASSERT_TRUE(StartHealthy());
      ASSERT_EQ(Shown(), shown);
    }
  ASSERT_TRUE(StartHealthy());
  EXPECT_EQ(Shown(), shown);
}

INSTANTIATE_TEST_SUITE_P(Every, SpoiltAnswersShare, testing::Range(0, shares));

TEST_F(SpoiltAnswersTest, WhoseProgressIsUnknownDoesNotBeginAsANewPlayer) {
  ASSERT_TRUE(StartHealthy());
  Owner().SetReadOnlyData("TutorialStep", "");
  ExpectLog("could not be parsed as enum");
  ExpectLog("has another form");
  ExpectLog("ERROR_GameManagerState");
  for (const char* second : {R"({"code":200,"data":{}})", R"({"code":200,"data":{"Data":{},"DataVersion":"?"}})"}) {
    ASSERT_TRUE(
        StartAnew([&](const std::string& call, int, std::string body) { return call == "GetUserReadOnlyData" ? second : body; }));
    EXPECT_FALSE(MainMenuManager::DataRetrieved) << second;
    EXPECT_FALSE(WaitingAlerts().empty());
  }
}

TEST_F(SpoiltAnswersTest, WhatIsStoredWronglyCostsOnlyItselfAndTellsNoSecret) {
  ASSERT_TRUE(StartHealthy());
  Prefs().Set("EnableLogFile", 1);
  Owner().SetReadOnlyData("Config", "[]");
  ExpectLog("The player's configuration is a list");
  ExpectLog("found in player data");
  for (const char* battle : {"arena@secret@room", "arena@host:1@secret@room"}) {
    Owner().SetReadOnlyData("ReconnectionData", battle);
    EXPECT_TRUE(StartHealthy()) << battle;
  }
  EXPECT_EQ(Prefs().GetInt("EnableLogFile"), 1);
  for (const std::string& line : LoggedLines()) EXPECT_EQ(line.find("secret"), line.npos) << line;
  Prefs().Remove("EnableLogFile");
}
