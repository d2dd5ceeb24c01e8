// Between client and backend somebody leaves out, empties or retypes one member after the other of every answer on the road to
// the menu. Whatever the client makes of it: all that is stored for the player stays, and the next healthy start shows it.
#include <algorithm>
#include <set>

#include "engine/device/Prefs.h"
#include "game/app/ClientTest.h"
#include "game/app/SpoilingTest.h"

namespace {
/// A member of an answer; of members that look alike in a list's items, the first.
struct Place {
  std::string call;
  int answer = 0;  // which one to that call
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
  std::vector<Asset<Sprite>> pictures;  // held, so that not every start reads them again

  using Change = std::function<std::string(const std::string& call, int answer, std::string body)>;

  /// The menu without its screens.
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
  /// A new process on the same device: into the menu, or to an alert that offers to try again.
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
    FramesUntil([] { return false; }, 3);  // what it sends now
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
  /// All players, as the backend keeps them.
  std::string Stored() {
    std::string all;
    for (auto& [id, player] : localWorld->backend.players.All()) {
      LocalPlayer copy = player;
      copy.lastLogin = {};
      all += WriteJson(copy).Text(1);
    }
    return all;
  }
  /// What the device keeps for the next start.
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

/// Somebody who has something of everything.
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

/// All answers take long: each share of them is a test of its own.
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
  ExpectLog("");  // whatever it says of them

  for (size_t i = size_t(GetParam()); i < search.places.size(); i += shares)
    for (Spoiling how : {Spoiling::LeaveOut, Spoiling::Empty, Spoiling::Retype}) {
      const Place& place = search.places[i];
      bool isRecord = place.path.size() == 4;             // one value of the player or the title, as "Teams"
      if (!isRecord && how != Spoiling(i % 3)) continue;  // of the rest, each in one way
      SCOPED_TRACE(place.name + " " + std::string(NameOf(how)));
      ForgetTitle();
      ASSERT_TRUE(StartAnew([&](const std::string& call, int answer, std::string body) {
        bool isMeant = call == place.call && answer == place.answer;
        return isMeant ? Spoil(ParseJson(body).json, place.path, how).Text() : body;
      }));
      ASSERT_EQ(Stored(), stored);
      if (Kept() == kept) continue;  // the next start begins as it does after a healthy one
      ASSERT_TRUE(StartHealthy());
      ASSERT_EQ(Shown(), shown);
    }
  ASSERT_TRUE(StartHealthy());
  EXPECT_EQ(Shown(), shown);
}

INSTANTIATE_TEST_SUITE_P(Every, SpoiltAnswersShare, testing::Range(0, shares));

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
