#include "game/data/GameDataManager.h"

#include "engine/device/Prefs.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/backend/PlayfabService.h"
#include "game/base/GameConfig.h"
#include "game/base/GameReset.h"
#include "game/contracts/OnlineServiceFactory.h"
#include "game/data/RemoteConfig.h"
#include "game/data/TestGameData.h"
#include "game/data/TitleDataCache.h"
#include "game/records/player/PeriodicQueue.h"
#include "localworld/TestWorld.h"

namespace {
std::vector<std::string> askedKeys;  // keys of the title data that the last start has asked for

struct WatchedService : PlayfabService {
  Task<OnlineAnswer<TitleData>> GetTitleData(std::vector<std::string> keys) override {
    askedKeys = keys;
    return PlayfabService::GetTitleData(std::move(keys));
  }
};

/// A client and its backend. Each Start() is like a new process.
struct GameDataTest : testing::Test {
  TestWorld world;

  GameDataTest() {
    GameConfig::BACKEND_ADDRESS = world->web.address();
    OnlineServiceFactory::Get().Offer(GameConfig::ONLINE_SERVICE_NAME, [] { return Owned<IOnlineService>(new WatchedService); });
  }
  ~GameDataTest() override {
    ResetGame();
    Files().data.Delete("TitleData");
    Prefs().RemoveAll();
  }
  bool Start() {
    GameDataManager::Destroy();
    askedKeys.clear();
    EXPECT_TRUE(Await(OnlineServiceHelper::Instance()->ClientAuthenticate()));
    return bool(Await(GameDataManager::Instance().ClientStartRequestingData()));
  }
  /// Gives a table a newer version at the backend.
  void Raise(const std::string& key) {
    std::vector<ManifestEntry> manifest;
    std::string& text = world->backend.title.data["Manifest"];
    ReadJson(text, manifest).ThrowIfAny();
    std::ranges::find(manifest, key, &ManifestEntry::DataName)->Version++;
    text = WriteJson(manifest).Text();
  }
};
}  // namespace

TEST_F(GameDataTest, OnlyWhatChangedTravels) {
  EXPECT_TRUE(Start());
  EXPECT_EQ(askedKeys.size(), 16u);
  EXPECT_EQ(Tables().MonsterDefs["1"]->name, "Emberkit");
  auto startAgain = [] { return bool(Await(GameDataManager::Instance().ClientStartRequestingData())); };  // as after a battle
  EXPECT_TRUE(startAgain());
  EXPECT_EQ(askedKeys.size(), 16u);
  EXPECT_TRUE(Start());
  EXPECT_EQ(askedKeys, std::vector<std::string>());
  EXPECT_EQ(Tables().MonsterDefs["1"]->name, "Emberkit");
  world->backend.title.data["EggDefs"] = "id,Name\n7,New";
  Raise("EggDefs");
  EXPECT_TRUE(startAgain());
  EXPECT_EQ(askedKeys, std::vector<std::string>{"EggDefs"});
  EXPECT_EQ(Tables().EggDefs.Count(), 1);
}

/// The game has started again meanwhile, and the menu already uses the tables.
TEST_F(GameDataTest, ALateAnswerReplacesNothing) {
  EXPECT_TRUE(Start());
  Raise("EggDefs");
  world->backend.faults.Add({.call = "GetTitleData", .delay = 1});
  auto late = GameDataManager::Instance().ClientStartRequestingData();
  askedKeys.clear();
  ASSERT_TRUE(MainLoop::Get().RunUntil([] { return !askedKeys.empty(); }, 30));
  auto next = GameDataManager::Instance().ClientStartRequestingData();
  ASSERT_TRUE(MainLoop::Get().RunUntil([&] { return next.Done(); }, 30));
  auto tables = GameDataManager::Instance().tables();
  EXPECT_TRUE(Await(late));
  EXPECT_EQ(GameDataManager::Instance().tables(), tables);
}

TEST_F(GameDataTest, AVersionIsKnownOnlyWithItsValue) {
  EXPECT_TRUE(Start());
  Raise("EggDefs");
  world->backend.faults.Add({.call = "GetTitleData", .body = R"({"code":200,"status":"OK","data":{"Data":{}}})"});
  EXPECT_TRUE(Start()) << "the old table does";
  EXPECT_TRUE(Start());
  EXPECT_EQ(askedKeys, std::vector<std::string>{"EggDefs"});
}

TEST_F(GameDataTest, DamagedAndForeignCachesCountAsEmpty) {
  EXPECT_TRUE(Start());
  std::string whole = Files().data.Read("TitleData");
  ExpectLog("Cached title data is corrupt or invalid. Will request it again.");
  for (const std::string& text : {whole.substr(0, whole.size() / 2), std::string("null"), whole + " "}) {
    Files().data.Write("TitleData", text);
    EXPECT_TRUE(Start());
    EXPECT_EQ(askedKeys.size(), 16u);
  }
  GameConfig::TITLE_ID = "OTHER";
  EXPECT_TRUE(Start());
  EXPECT_EQ(askedKeys.size(), 16u);
}

TEST_F(GameDataTest, WhatAnOlderClientKeptNeedNotFit) {
  EXPECT_TRUE(Start());
  TitleData kept = TitleDataCache::Read(GameConfig::TITLE_ID);
  kept["SkillDefs"] = "{";
  TitleDataCache::Write(GameConfig::TITLE_ID, kept);
  Raise("ChestDefs");
  ExpectLog("(SkillDefs)");
  ExpectLog("Error parsing title data from cache");
  EXPECT_TRUE(Start());
  EXPECT_EQ(askedKeys.size(), 16u);
}

TEST_F(GameDataTest, ATableThatCannotBeUsedLeavesTheOldOne) {
  EXPECT_TRUE(Start());
  std::string whole = std::exchange(world->backend.title.data["EggDefs"], "id,Name\nx");
  Raise("EggDefs");
  ExpectLog("(EggDefs)");
  ExpectLog("The old ones do until the next start");
  EXPECT_TRUE(Start());
  EXPECT_TRUE(Tables().EggDefs[1]);
  world->backend.title.data["EggDefs"] = whole;
  EXPECT_TRUE(Start());
  EXPECT_EQ(askedKeys, std::vector<std::string>{"EggDefs"});
}

TEST_F(GameDataTest, AnAnswerWithoutThePlayerIsAFailure) {
  auto start = [&](const char* payload) {
    std::string body = std::string(R"({"code":200,"data":{"InfoResultPayload":{)") + payload + "}}}";
    world->backend.faults.Add({.call = "GetPlayerCombinedInfo", .body = body});
    return Start();
  };
  ExpectLog("The answer lacks User");
  ExpectLog("The backend's answer has another form: UserData is a list");
  EXPECT_FALSE(start(R"("UserDataVersion":3,"UserData":[])"));
  EXPECT_FALSE(start(R"("UserReadOnlyDataVersion":1)"));
  EXPECT_FALSE(start(R"("UserData":{"Teams":{"Value":"[]"}})"));
  ExpectLog("OnDataRetrieved Error");
  world->backend.faults.Add({.call = "GetPlayerCombinedInfo", .body = R"({"code":200,"data":{"InfoResultPayload":""}})"});
  EXPECT_FALSE(Start());
}

TEST_F(GameDataTest, AnotherTitleIsLeftToTheNextStart) {
  world->backend.title.data["Config"] = R"({"TITLE_ID_1.0.0":"NEW","matchmakerIP":"m","socialServerIP":"s","CDN_URL":"c"})";
  EXPECT_TRUE(Start());
  EXPECT_EQ(GameConfig::TITLE_ID, "NEW");
  EXPECT_EQ(askedKeys, std::vector<std::string>());
}

TEST_F(GameDataTest, TheCatalogTravelsWithANewVersion) {
  EXPECT_TRUE(Start());
  GameDataManager& data = GameDataManager::Instance();
  auto retrieve = [&] {
    data.LegacyCatalog.clear();
    return Await(data.RetrieveCatalog()) && !data.LegacyCatalog.empty();
  };
  auto spoil = [](const std::string&, const std::string& body) { return Replace(body, "MonsterSkin_dusk", ""); };
  world->backend.faults.Add({.call = "GetCatalogItems", .change = spoil});
  EXPECT_TRUE(retrieve());
  EXPECT_EQ(data.LegacyCatalog[0].ItemId, "");
  EXPECT_TRUE(retrieve()) << "nobody can see that the first answer was faulty, so a second one must agree";
  EXPECT_EQ(data.LegacyCatalog[0].ItemId, "MonsterSkin_dusk");
  EXPECT_TRUE(retrieve());
  world->backend.faults.Add({.call = "GetCatalogItems", .times = 0, .status = 400, .errorCode = 1000, .error = "InvalidParams"});
  EXPECT_TRUE(retrieve()) << "kept";
  world->backend.title.data["CatalogManifest"] = "6";
  ExpectLog("Error retrieving title catalog");
  ExpectLog("GetItemCatalog");
  EXPECT_FALSE(retrieve());
}

TEST_F(GameDataTest, APreparedCatalogIsNotAskedForAgain) {
  EXPECT_TRUE(Start());
  int asked = 0;
  auto count = [&](const std::string&, const std::string& body) { return asked++, body; };
  world->backend.faults.Add({.call = "GetTitleData", .times = 0, .change = count});
  GameDataManager& data = GameDataManager::Instance();
  data.PrepareCatalog();
  EXPECT_TRUE(Await(data.RetrieveCatalog()));
  EXPECT_EQ(asked, 1);
  EXPECT_TRUE(Await(data.RetrieveCatalog()));
  EXPECT_EQ(asked, 2);
}

TEST(GameContent, CatalogAndContentMeetInTheTrainersItems) {
  TestGameData content;
  GameDataManager& data = GameDataManager::Instance();
  ReadJson(R"([{"ItemId":"m_cap_red","ItemClass":"Garment","CustomData":"{\"Gender\":\"MALE\",\"DropGroup\":\"2\"}"},
               {"ItemId":"m_hair_wild","ItemClass":"Hair","CustomData":"{\"Gender\":\"MALE\"}"},
               {"ItemId":"Chest_1","ItemClass":"Chest"}, {"ItemId":"bad","ItemClass":"Garment","CustomData":"{"}])",
           data.LegacyCatalog)
      .ThrowIfAny();
  ExpectLog("Catalog: bad has no gender and is left out.");
  data.LoadCatalog();
  EXPECT_EQ(data.Catalog.Items.size(), 2u);
  auto find = [&](std::string_view id) { return *std::ranges::find(data.ItemDefs, id, &TrainerItem::GetId); };
  EXPECT_EQ(dynamic_cast<const GarmentDef*>(find("m_cap_red")->GetDefinition())->DropGroup, "2");
  EXPECT_EQ(find("f_cap_red")->GetDefinition(), nullptr);
  find("m_cap_red")->SetDefinition(data.Catalog.Items[1]);
  EXPECT_EQ(find("m_cap_red")->GetDefinition(), nullptr) << "a hair is no garment";
}

TEST(RemoteConfig, OverwritesWhatItMay) {
  GameConfig::OVERRIDE_SOCIAL_ADDRESS = 1;
  GameConfig::SOCIAL_SERVER_IP = "mine";
  GameConfig::CDN_URL = "old";
  for (const char* wrong : {"SHOP_ENABLED_IOS", "DISABLE_BOTS_ALLOWED", "REGION_DEFS"})
    ExpectLog(std::string("Error deserializing ") + wrong + " from remote config");
  ExpectLog("CDN URL not found in the config file!");
  ApplyRemoteConfig(ParseJson(R"({"matchmakerIP":"10.0.0.1","socialServerIP":"theirs","BETA_TITLE_ID":null,
    "GAMEPLAY_CONFIG":"{\"TOTAL_CHANGE_TIME\":\"2.5\"}","SOCIAL_CONN_TIMEOUT":" 1,000.5 ","GAME_SERVER_CONN_TIMEOUT":"700",
    "SHOP_ENABLED_IOS":"maybe","DISABLE_BOTS_ALLOWED":"maybe","REGION_DEFS":"[",
    "AdChestPeriodicQueueConfiguration":{"MaxSize":3,"Period":"04:00:00"}})")
                        .json);
  EXPECT_EQ(GameConfig::MATCHMAKING_SERVICE_ADDRESS, "10.0.0.1");
  EXPECT_EQ(GameConfig::SOCIAL_SERVER_IP, "mine");
  EXPECT_EQ(GameConfig::CDN_URL, "");
  EXPECT_EQ(GameConfig::BETA_TITLE_ID, "VORNB");
  EXPECT_EQ(GameConfig::TOTAL_CHANGE_TIME, 2.5f);
  EXPECT_EQ(GameConfig::SOCIAL_CONN_TIMEOUT, 1000.5f);
  EXPECT_EQ(GameConfig::GAME_SERVER_CONN_TIMEOUT, 700u);
  EXPECT_FALSE(GameConfig::SHOP_ENABLED_IOS);
  EXPECT_TRUE(GameConfig::DISABLE_BOTS_ALLOWED);
  EXPECT_EQ(GameConfig::AdChestQueueConfiguration->MaxSize, 3u);
  GameConfig::Reset();
}
