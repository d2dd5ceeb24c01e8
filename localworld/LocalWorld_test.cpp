#include "localworld/LocalWorld.h"

#include <filesystem>

#include "engine/base/Codec.h"
#include "engine/base/MainLoop.h"
#include "engine/testing/Testing.h"
#include "game/contracts/IPhoneStore.h"

namespace {
namespace fs = std::filesystem;

/// Calls the backend as any client could, using only the names of its web interface.
struct LocalBackendTest : testing::Test {
  fs::path folder = Files().cache.Path("world");
  std::unique_ptr<LocalWorld> world;
  std::string ticket, token;

  LocalBackendTest() { Start(); }
  ~LocalBackendTest() override {
    world.reset();
    fs::remove_all(folder);
  }
  void Start() {
    world.reset();
    LocalWorld::Options options;
    options.backend.folder = folder;
    world = std::make_unique<LocalWorld>(options);
  }
  /// Returns the whole answer, and not only its data.
  Json Call(const std::string& path, const std::string& body) {
    HttpRequest request{.url = world->web.address() + path, .body = body};
    request.headers = {{"Content-Type", "application/json"}, {"X-Authorization", ticket}, {"X-EntityToken", token}};
    Task<HttpAnswer> answer = Http(std::move(request));
    EXPECT_TRUE(MainLoop::Get().RunUntil([&] { return answer.Done(); }, 10));
    return ParseJson(answer.Get().body).json;
  }
  Json LogIn(const std::string& device) {
    Json answer =
        Call("/Client/LoginWithAndroidDeviceID", R"({"TitleId":"T","AndroidDeviceId":")" + device + R"(","CreateAccount":true})");
    ticket = *answer["data"]["SessionTicket"].text();
    token = *answer["data"]["EntityToken"]["EntityToken"].text();
    return answer["data"];
  }
};
}  // namespace

TEST_F(LocalBackendTest, APlayerSurvivesARestart) {
  Json first = LogIn("phone-1");
  EXPECT_EQ(first["NewlyCreated"], Json(true));
  Call("/Client/UpdateUserData", R"({"Data":{"Teams":"[1]","../../evil":"x"}})");
  Start();
  EXPECT_EQ(Call("/Client/GetUserData", "{}")["errorCode"], Json(1074));  // players are kept after a restart, but sessions aren't
  Json second = LogIn("phone-1");
  EXPECT_EQ(second["PlayFabId"], first["PlayFabId"]);
  EXPECT_EQ(Call("/Client/GetUserData", R"({"Keys":["Teams"]})")["data"]["Data"]["Teams"]["Value"], Json("[1]"));
  EXPECT_NE(LogIn("phone-2")["PlayFabId"], first["PlayFabId"]);
  EXPECT_EQ(std::distance(fs::directory_iterator(folder / "players"), {}), 2);
  for (auto& file : fs::directory_iterator(folder / "players"))
    EXPECT_EQ(ReadFile(file.path()).find("phone-"), std::string::npos) << "a device's id is a credential";
}

TEST_F(LocalBackendTest, StarterCharacterAndReceipt) {
  LocalPlayer& player = *world->backend.players.Find(*LogIn("phone")["PlayFabId"].text());
  player.inventory.clear();
  player.SetReadOnlyData("TutorialStep", "CHOOSE_STARTER");
  auto script = [&](const char* index) {
    return Call("/Client/ExecuteCloudScript",
                std::string(R"({"FunctionName":"RequestStarter","FunctionParameter":{"StarterMonsterIndex":)") + index +
                    "}}")["data"]["FunctionResult"];
  };
  EXPECT_EQ(script("3")["success"], Json(false));
  EXPECT_EQ(script("1")["monsterData"]["ItemId"], Json("Monster_4"));
  EXPECT_EQ(script("1")["monsterData"]["ItemId"], Json("Monster_4"));  // as a client does whose answer was lost
  EXPECT_EQ(script("2")["success"], Json(false));

  auto create = [&](const std::string& name) {
    std::string skin = WriteJson(world->backend.title.trainers.defaults.Skin_Male).Text();
    std::string call = R"({"FunctionName":"CreateCharacter","FunctionParameter":{"Name":")" + name + R"(","Skin":)" + skin + "}}";
    return Call("/CloudScript/ExecuteFunction", call)["data"]["FunctionResult"];
  };
  EXPECT_EQ(create(R"(\u200b\u3164\u200bA)")["Error"]["Code"], Json(1)) << "nobody would see it";
  EXPECT_EQ(create("Ada"), Json::Object());
  EXPECT_EQ(Call("/Client/GetAccountInfo", R"({"TitleDisplayName":"ada"})")["code"], Json(200));

  std::string order = R"({"productId":"bundle_9"})";
  std::string receipt = Json::Object({{"ReceiptJson", order}, {"Signature", SealOfOrder(order)}}).Text();
  std::string madeUp = Json::Object({{"ReceiptJson", order + " "}, {"Signature", SealOfOrder(order)}}).Text();
  EXPECT_EQ(Call("/Client/ValidateGooglePlayPurchase", madeUp)["errorCode"], Json(1021));
  EXPECT_EQ(Call("/Client/ValidateGooglePlayPurchase", receipt)["code"], Json(200));
  EXPECT_EQ(Call("/Client/ValidateGooglePlayPurchase", receipt)["errorCode"], Json(1022));
  EXPECT_EQ(Call("/Client/GetUserInventory", "{}")["data"]["VirtualCurrency"]["GS"], Json(150));
}

/// The skills have other numbers now, but a monster that was stored before must keep its Dodge and its HardShell. Another restart
/// must change nothing.
TEST_F(LocalBackendTest, StoredMonstersKeepTheirSkills) {
  std::string id = *LogIn("phone")["PlayFabId"].text();
  LocalPlayer& before = *world->backend.players.Find(id);
  before.skillNumbers = 0;
  before.inventory[0].CustomData["LearnedSkills"] = "[48,61,30]";
  before.SetData("Teams", R"([{"name":"A","monsterEntries":[{"MonsterUID":"m","skillID1":104,"skillID2":61,"skillID3":48}]}])");
  world->backend.players.Save(before);
  for (int i = 0; i < 2; i++) Start();
  LocalPlayer& player = *world->backend.players.Find(id);
  EXPECT_EQ(player.inventory[0].CustomData["LearnedSkills"], "[61,69,30]");
  Json entry = ParseJson(player.data["Teams"].Value).json.items().at(0)["monsterEntries"].items().at(0);
  EXPECT_EQ(entry["skillID1"], Json(104));
  EXPECT_EQ(entry["skillID2"], Json(69));
  EXPECT_EQ(entry["skillID3"], Json(61));
}

TEST_F(LocalBackendTest, WhoIsMetInBattlesStandsInTheRanking) {
  LocalPlayer& player = *world->backend.players.Find(*LogIn("phone")["PlayFabId"].text());
  auto ranking = [&](const char* which) {
    return Call(std::string("/Client/") + which,
                R"({"StatisticName":"Fame_Hidden","MaxResultsCount":100})")["data"]["Leaderboard"];
  };
  auto function = [&](const std::string& name, const std::string& argument) {
    return Call("/Client/ExecuteCloudScript",
                R"({"FunctionName":")" + name + R"(","FunctionParameter":)" + argument + "}")["data"]["FunctionResult"];
  };
  Json best = ranking("GetLeaderboard").items()[0];
  EXPECT_EQ(ranking("GetLeaderboard").items().size(), 100u);
  EXPECT_EQ(ranking("GetFriendLeaderboard").items().size(), 1u);
  player.friends = {{*best["PlayFabId"].text()},
                    {world->backend.players.Bots().begin()->first, Friend::ConfirmationStatus::PendingIn}};
  EXPECT_EQ(ranking("GetFriendLeaderboard").items().size(), 2u) << "whoever only asks is no friend yet";

  Json profile = function("GetPlayerProfile", R"({"playerId":")" + *best["PlayFabId"].text() + R"("})");
  EXPECT_EQ(profile["fame"], best["StatValue"]);
  EXPECT_GE(profile["monstersInventory"].items().size(), 5u);
  EXPECT_EQ(function("GetPlayerProfile", R"({"playerId":"nobody"})"), Json());

  world->backend.seasons.End();
  Start();
  std::vector<HallOfFameEntry> hall;
  ReadJson(world->backend.title.data["HallOfFame"], hall).ThrowIfAny();
  ASSERT_EQ(hall.size(), 1u);
  EXPECT_EQ(hall[0].Winners.at(0).PlayFabId, *best["PlayFabId"].text());
  EXPECT_EQ(hall[0].Winners.size(), 3u);
}

TEST_F(LocalBackendTest, AnAddressBringsGemsOnce) {
  LocalPlayer& player = *world->backend.players.Find(*LogIn("phone")["PlayFabId"].text());
  auto claim = [&] {
    return Call("/Client/ExecuteCloudScript", R"({"FunctionName":"ClaimRegisterReward"})")["data"]["FunctionResult"]["success"];
  };
  EXPECT_EQ(claim(), Json(false));
  Call("/Client/AddUsernamePassword", R"({"Username":"robin","Email":"robin@example.com","Password":"secret7"})");
  EXPECT_EQ(claim(), Json(true));
  EXPECT_EQ(claim(), Json(true)) << "the first answer may have been lost";
  EXPECT_EQ(player.currencies["GS"], 150);
  player.answers.clear();
  EXPECT_EQ(claim(), Json(false));
}

TEST_F(LocalBackendTest, MisbehavesAsToldOverItsOwnAddress) {
  LogIn("phone");
  Call("/Faults", R"({"call":"GetTitleNews","status":503,"retryAfterSeconds":10})");
  EXPECT_EQ(Call("/Client/GetTitleData", "{}")["code"], Json(200));
  EXPECT_EQ(Call("/Client/GetTitleNews", "{}")["retryAfterSeconds"], Json(10));
  EXPECT_EQ(Call("/Client/GetTitleNews", "{}")["code"], Json(200));
}

TEST(LocalFaults, ADelayedAnswerEndsWithItsWorld) {
  bool carried = false;
  auto faults = std::make_unique<LocalFaults>();
  faults->Add({.delay = 1});
  Task<ServerReply> answer = faults->Answer("GetTitleNews", [&] { return carried = true, ServerReply{}; });
  faults.reset();
  MainLoop::Get().RunFrame(2);
  EXPECT_TRUE(answer.Done());
  EXPECT_FALSE(carried);
}
