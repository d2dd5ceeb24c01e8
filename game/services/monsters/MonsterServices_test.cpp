// Tests the monsters' services with the real client of the backend, which talks with a local server.
#include "game/services/monsters/MonsterServices.h"

#include "engine/base/Random.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/backend/PlayfabService.h"
#include "game/base/DataKeys.h"
#include "game/base/GameConfig.h"
#include "game/base/GameEvents.h"
#include "game/data/GameDataLookups.h"
#include "game/data/PlayerTeams.h"
#include "game/data/SavedTextsUpload.h"
#include "game/data/TestGameData.h"
#include "game/data/UserDataParseService.h"
#include "game/services/TestTime.h"
#include "localworld/TestWorld.h"

namespace {
struct MonsterServicesTest : testing::Test {
  TestGameData data;
  TestWorld world;
  LocalBackend& backend = world->backend;
  Owned<PlayfabService> online = Make<PlayfabService>();
  Owned<UserData> user = Make<UserData>();
  TestTime servers;
  Owned<UserDataParseService> parser = Make<UserDataParseService>();
  Owned<PossessionsRenewal> renewal = Make<PossessionsRenewal>();
  Owned<LevelUpMonsterService> levels = Make<LevelUpMonsterService>();
  Owned<EvolveMonsterService> evolutions = Make<EvolveMonsterService>();
  Owned<LearnSkillService> skills = Make<LearnSkillService>();
  Owned<RecolorMonsterService> colours = Make<RecolorMonsterService>();
  Owned<PurchaseSkinService> skins = Make<PurchaseSkinService>();
  LocalPlayer* player = nullptr;
  int lostConnections = 0;

  /// The player has two monsters of one race, and the second has candy.
  MonsterServicesTest() {
    Injector injector("test");
    injector.Bind(user);
    injector.BindAs<IOnlineService>(online.Get());
    injector.BindAs<IRemoteTimeService>(&servers);
    injector.BindAs<IUserDataParseService>(parser.Get());
    injector.Bind(renewal);
    injector.Inject(*renewal);
    injector.Inject(*levels);
    injector.Inject(*evolutions);
    injector.Inject(*skills);
    injector.Inject(*colours);
    injector.Inject(*skins);
    GameConfig::BACKEND_ADDRESS = world->web.address();
    GameEvents().ConnectionQualityChanged.Connect(*user, [this](auto, auto) { lostConnections++; });
    online->Initialize();
    EXPECT_TRUE(Await(online->ClientAuthenticate()));
    user->BecomePlayer(online->PlayerInfo().PlayerId);
    player = backend.players.Find(user->PlayerId);
    player->inventory.clear();
    backend.Grant(*player, "Monster_1");
    std::string fed = backend.Grant(*player, "Monster_1").ItemInstanceId;
    player->SetReadOnlyData(PlayfabKeys::EXP_MAP, Json::Object({{fed, 4 + 8 + 14}}).Text());
    player->currencies = {{"GC", 1000}, {"GS", 200}, {"RS", 2}};
    Load(*user);
  }
  ~MonsterServicesTest() override {
    GameConfig::Reset();
    ResetGameEvents();
  }

  void Load(UserData& into) {
    GetPlayerCombinedInfoRequestParams parts;
    parts.GetUserData = parts.GetUserReadOnlyData = parts.GetUserInventory = parts.GetUserVirtualCurrency = true;
    UserDataParseService().Parse(into, Await(online->GetPlayerCombinedInfo(online->PlayerInfo().PlayerId, parts)).result);
  }
  std::shared_ptr<MonsterData> Fed() { return user->MonsterPool[1]; }
  /// The backend carries out the next calls, but their answers are lost.
  void LoseAnswers(int count) { backend.faults.Add({.call = "ExecuteCloudScript", .times = count, .ending = "cut"}); }
  static std::string Belongings(const UserData& of) {
    std::string text = fmt::format("{} gold, {} gems, {} stones", of.Gold(), of.Gems(), of.RainbowStones());
    for (auto& monster : of.MonsterPool) {
      text += fmt::format("\n{} level {} skills {}", monster->monsterRaceID, monster->level, monster->learnedSkills.size());
      for (auto& [skin, options] : monster->skinGeneratedChromas)
        for (auto& option : options) {
          text += " " + skin;
          for (int index : option ? option->colorIndices : decltype(option->colorIndices){}) text += std::to_string(index);
        }
    }
    for (const MonsterSkinItemData& skin : of.MonsterSkins) text += "\nskin " + skin.Id;
    return text;
  }
  /// Compares the player's data with what the backend has.
  void ExpectTheTruth() {
    UserData truth;
    Load(truth);
    EXPECT_EQ(Belongings(*user), Belongings(truth));
  }
  const FamilySkinDef& BaseSkin() { return *GetBaseSkinForMonster("1"); }
};
}  // namespace

TEST_F(MonsterServicesTest, TheOneThatIsMeantGrowsToItsEvolutionAndBeyond) {
  for (int level = 2; level <= 4; level++) {
    EXPECT_TRUE(Await(levels->LevelUpMonster(Fed())));
    EXPECT_EQ(Fed()->level, level);
    ExpectTheTruth();
  }
  EXPECT_EQ(user->MonsterPool[0]->level, 1);
  EXPECT_EQ(user->Gold(), 1000 - 25 - 50 - 85);

  int newSkill = 106;  // costs 60 gold
  EXPECT_TRUE(Await(skills->LearnSkill(Fed(), newSkill)));
  EXPECT_TRUE(Await(evolutions->EvolveMonster(Fed())));
  EXPECT_EQ(Fed()->monsterRaceID, "2");
  EXPECT_EQ(Fed()->SelectedSkinData.monsterRaceId, "2");
  EXPECT_TRUE(Fed()->HasLearnedSkill(newSkill));
  EXPECT_EQ(user->Gold(), 1000 - 25 - 50 - 85 - 60 - 300);
  ExpectTheTruth();
  world.Restart();
}

TEST_F(MonsterServicesTest, NewColoursAreWornWhereTheyWereChosen) {
  std::optional<GeneratedChromaOption> first = Await(colours->RecolorMonster(2, Fed(), BaseSkin()));
  ASSERT_TRUE(first);
  EXPECT_EQ(user->RainbowStones(), 1);
  EXPECT_EQ(Fed()->skinGeneratedChromas["base"][1], first);
  ExpectTheTruth();
  std::optional<GeneratedChromaOption> second = Await(colours->RecolorMonster(2, Fed(), BaseSkin()));
  ASSERT_TRUE(second);
  EXPECT_NE(first, second);
  ExpectTheTruth();

  player->currencies["RS"] = 5;
  Load(*user);
  backend.faults.Add({.call = "ExecuteCloudScript", .change = [&](const std::string&, std::string answer) {
                        Json rolled = ParseJson(answer).json["data"]["FunctionResult"]["message"];
                        Fed()->skinGeneratedChromas["base"][1] = GeneratedChromaOption::FromText(rolled.AsText());
                        user->SetRainbowStones(player->currencies["RS"]);
                        return answer;
                      }});
  EXPECT_TRUE(Await(colours->RecolorMonster(2, Fed(), BaseSkin())));
  EXPECT_EQ(user->RainbowStones(), player->currencies["RS"]) << "the backend has told of it before";
}

TEST_F(MonsterServicesTest, ALostAnswerCostsNothingMore) {
  ExpectLog("Backend request ExecuteScript");
  ItemDefinition dusk;
  dusk.ItemId = "MonsterSkin_dusk";
  LoseAnswers(1);
  EXPECT_TRUE(Await(levels->LevelUpMonster(Fed())));
  ExpectTheTruth();
  LoseAnswers(2);
  EXPECT_TRUE(Await(colours->RecolorMonster(1, Fed(), BaseSkin())));
  ExpectTheTruth();
  LoseAnswers(1);
  EXPECT_TRUE(Await(skins->PurchaseSkin(dusk)).success);
  EXPECT_EQ(player->currencies["GS"], 50);

  LoseAnswers(100);
  ExpectLog("Error leveling up monster");
  EXPECT_TRUE(Await(levels->LevelUpMonster(Fed()))) << "what became of it is asked for";
  EXPECT_EQ(Fed()->level, 3);
  backend.faults.Clear();
  auto once = levels->LevelUpMonster(Fed()), twice = levels->LevelUpMonster(Fed());
  EXPECT_TRUE(Await(once) && Await(twice));
  EXPECT_EQ(Fed()->level, 4);
  EXPECT_EQ(user->Gold(), player->currencies["GC"]);
}

/// Another device has spent all that the player had. So nothing is granted, and the client learns the new balance.
TEST_F(MonsterServicesTest, ARefusalTellsWhatThePlayerHas) {
  std::shared_ptr<MonsterData> monster = Fed();
  monster->level = 4;  // the client has a wrong level, too
  player->currencies = {{"GC", 7}, {"GS", 0}, {"RS", 0}};
  ExpectLog("Error evolving monster: it doesn't become anything at its level");
  EXPECT_FALSE(Await(evolutions->EvolveMonster(monster)));
  EXPECT_EQ(monster->level, 1) << "whoever shows it sees what it is";
  ExpectTheTruth();
  ExpectLog("Error leveling up monster: there isn't enough gold");
  EXPECT_FALSE(Await(levels->LevelUpMonster(monster)));
  ExpectLog("Error learning skill: its level is too low");
  EXPECT_FALSE(Await(skills->LearnSkill(monster, 106)));
  ExpectLog("CloudScript error recoloring skin: there aren't enough rainbow stones");
  EXPECT_FALSE(Await(colours->RecolorMonster(1, monster, BaseSkin())));
  ItemDefinition dusk, dear;
  dusk.ItemId = "MonsterSkin_dusk";
  ExpectLog("Error purchasing item: the player can't pay it");
  EXPECT_FALSE(Await(skins->PurchaseSkin(dusk)).success);
  dear.VirtualCurrencyPrices = {{"GS", 0}, {"RM", 300}};
  ExpectLog("RM skin purchases not supported");
  EXPECT_FALSE(Await(skins->PurchaseSkin(dear)).success);
  EXPECT_EQ(lostConnections, 0);
  ExpectTheTruth();
}

/// The answer can't be read, but the backend has granted the wish, so the player gets it, and has paid for it.
TEST_F(MonsterServicesTest, AnAnswerThatCantBeReadIsAskedFor) {
  player->currencies["GC"] = 100;
  Load(*user);
  auto spoil = [&](const char* member, Json value) {
    backend.faults.Add({.call = "ExecuteCloudScript", .change = [=](const std::string&, std::string body) {
                          Json answer = ParseJson(body).json, data = answer["data"], result = data["FunctionResult"];
                          result.Set(member, value);
                          data.Set("FunctionResult", result);
                          answer.Set("data", data);
                          return answer.Text();
                        }});
  };
  spoil("success", "?");
  ExpectLog("Error leveling up monster");
  EXPECT_TRUE(Await(levels->LevelUpMonster(Fed())));
  EXPECT_EQ(Fed()->level, 2);
  spoil("message", "?");
  ExpectLog("error recoloring skin");
  std::optional<GeneratedChromaOption> rolled = Await(colours->RecolorMonster(1, Fed(), BaseSkin()));
  EXPECT_TRUE(rolled);
  EXPECT_EQ(rolled, Fed()->skinGeneratedChromas["base"][0]);
  EXPECT_EQ(user->Gold(), 75);
  ExpectTheTruth();
}

namespace {
/// A very simple model of a player's five teams, with which the real ones are compared.
struct ExpectedTeams {
  struct Worn {
    std::string name;
    int style = -1;
  };
  struct Team {
    std::vector<std::string> members;
    std::map<std::string, Worn> worn;  // by the monster
  };
  std::vector<Team> teams{5};
  int selected = 0;

  void Put(size_t place, const std::string& monster) {
    std::vector<std::string>& members = teams[size_t(selected)].members;
    auto before = std::ranges::find(members, monster);
    if (before == members.end())
      members[place] = monster;
    else
      std::swap(*before, members[place]);
  }
  std::string Text() const {
    std::string text = std::to_string(selected);
    for (const Team& team : teams) {
      text += "\n";
      for (const std::string& member : team.members) text += member + ",";
      for (auto& [monster, worn] : team.worn) text += fmt::format(" {}:{}/{}", monster, worn.name, worn.style);
    }
    return text;
  }
  static ExpectedTeams Of(const UserData& user) {
    ExpectedTeams read;
    read.selected = user.SelectedTeamIndex;
    for (size_t i = 0; i < read.teams.size(); i++)
      for (const MonsterTeamEntry& entry : user.Teams[i]->monsterEntries) {
        if (read.teams[i].members.size() < 5) read.teams[i].members.push_back(entry.MonsterUID);
        read.teams[i].worn[entry.MonsterUID] = {entry.nickName, entry.stanceID};
      }
    return read;
  }
};
}  // namespace

/// Changes teams, lets monsters grow, adds new ones and starts the game again, in any order.
TEST_F(MonsterServicesTest, TheBackendsTeamsAreAlwaysThePlayers) {
  Owned<SavedTextsUpload> uploads = Make<SavedTextsUpload>();
  Injector injector("test");
  injector.Bind(user);
  injector.BindAs<IOnlineService>(online.Get());
  injector.Inject(*uploads);
  uploads->Initialize();
  Json candy = Json::Object();
  for (auto& monster : user->MonsterPool) candy.Set(monster->monsterUID, 100000);
  auto grant = [&](int race) {
    candy.Set(backend.Grant(*player, "Monster_" + std::to_string(race)).ItemInstanceId, 100000);
    player->SetReadOnlyData(PlayfabKeys::EXP_MAP, candy.Text());
    Load(*user);
  };
  for (int race : {1, 4, 7, 10, 13, 16}) grant(race);
  player->currencies["GC"] = 1'000'000;
  Load(*user);
  ExpectedTeams expected = ExpectedTeams::Of(*user);
  Random random(5);
  for (int step = 0; step < 600; step++) {
    ExpectedTeams::Team& team = expected.teams[size_t(expected.selected)];
    std::shared_ptr<MonsterData> monster = user->MonsterPool[size_t(random.Whole(0, int(user->MonsterPool.size()) - 1))];
    std::string id = monster->monsterUID;
    switch (int action = random.Whole(0, 99); action / 20) {
      case 0: SelectTeam(*user, expected.selected = random.Whole(0, 4)); break;
      case 1:
      case 2: {
        int place = random.Whole(0, 4);
        PutIntoTeam(*user, place, *monster);
        expected.Put(size_t(place), id);
        team.worn.try_emplace(id, ExpectedTeams::Worn{monster->nickName, monster->styleID});
        break;
      }
      case 3: {
        if (!team.worn.contains(id)) break;
        monster->nickName = team.worn[id].name = "Name" + std::to_string(step);
        for (const StyleLearningDef& style : Tables().StyleLearningDefs)
          if (style.MonsterRaceID == monster->monsterRaceID.text() && style.MinLevel <= monster->level && random.Whole(0, 1))
            monster->styleID = team.worn[id].style = style.StyleId;
        KeepEquipment(*user, *monster);
        break;
      }
      default:
        if (action < 84 && monster->level < 6 && Await(levels->LevelUpMonster(monster)))
          team.worn.try_emplace(id, ExpectedTeams::Worn{monster->nickName, monster->styleID});
        else if (action < 90)
          user->OnUpdatePlayerData();
        else if (action == 90 && user->MonsterPool.size() < 30)
          grant(random.Whole(1, 30));
        else if (action > 97)  // the game starts again
          static_cast<PlayerState&>(*user) = {}, Load(*user);
    }
    MainLoop::Get().RunUntil([&] { return !user->saved.HasUnsent(); }, 30);
    UserData stored;
    stored.Teams = ReadStoredTeams(player->data[PlayfabKeys::TEAMS].Value);
    stored.SelectedTeamIndex = std::stoi(player->data[PlayfabKeys::SELECTED_TEAM].Value);
    ASSERT_EQ(ExpectedTeams::Of(stored).Text(), expected.Text()) << "after step " << step;
  }
}
