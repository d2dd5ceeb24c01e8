#include "game/backend/FacadeService.h"

#include "engine/device/Prefs.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/base/DataKeys.h"
#include "game/records/tables/DefinitionTables.h"

namespace {
struct FacadeTest : testing::Test {
  Owned<FacadeService> online = Make<FacadeService>("content");
  FacadeTest() {
    Prefs().RemoveAll();
    online->Initialize();
  }
  Json Run(const std::string& script, Json args = {}) {
    OnlineAnswer<Json> answer = Await(online->ExecuteScript(script, std::move(args)));
    return answer ? answer.result : Json("failed");
  }
  Json UseContainer(const std::string& action, const std::string& id) {
    return Run("UseContainer", WriteJson(UseContainerRequest{id, false, action}));
  }
};
}  // namespace

TEST_F(FacadeTest, AnswersOnTheNextTurnAndFailsWhatItCannotDo) {
  Task<OnlineAnswer<std::string>> login = online->ClientAuthenticate();
  EXPECT_FALSE(login.Done());
  EXPECT_TRUE(Await(login) && !Await(login).result.empty());
  EXPECT_TRUE(Await(online->WritePlayerEvent("event", {})));

  EXPECT_FALSE(Await(online->LinkDeviceID("name", "id")));
  EXPECT_FALSE(Await(online->ClientGetUserAccountInfo("name")));
  EXPECT_EQ(Await(online->LoginWithEmail("a@b.c", "pwd")).error, OnlineServiceErrorCode::InvalidUsernameOrPassword);
  EXPECT_THROW(Await(online->ExecuteFunction<Json>("GetShop", Json())), OnlineServiceException);
}

TEST_F(FacadeTest, GivesTheTablesAndAPlayerWhoOwnsEveryRace) {
  TitleData data = Await(online->GetTitleData({})).result;
  Findings report;
  std::shared_ptr<const DefinitionTables> tables = ReadDefinitionTables(data, report);
  ASSERT_TRUE(tables) << report.Text();
  std::vector<ManifestEntry> manifest;
  ReadJson(data["Manifest"], manifest).ThrowIfAny();
  EXPECT_EQ(manifest.size(), data.size() - 1);

  GetPlayerCombinedInfoRequestParams parts;
  parts.GetUserReadOnlyData = true;
  GetPlayerCombinedInfoResultData player = Await(online->GetPlayerCombinedInfo("me", parts)).result;
  EXPECT_FALSE(player.UserData);
  EXPECT_EQ((*player.UserReadOnlyData)[TUTORIAL_PROGRESS_KEY].Value, "100");
  std::map<std::string, int> counts;
  for (const ItemInstanceData& item : *player.UserInventory) counts[item.ItemClass]++;
  EXPECT_GE(counts["Monster"], tables->MonsterDefs.Count());
  EXPECT_EQ(counts["Egg"], 1);
  EXPECT_EQ(counts["Chest"], 3);
}

TEST_F(FacadeTest, OpensContainersAndPaysForThem) {
  EXPECT_EQ(UseContainer("unlock", "anything")["resultCode"], Json(3));
  EXPECT_TRUE(UseContainer("open", "Egg_UID_2")["Monster"].Has("ItemInstanceId"));
  EXPECT_EQ(UseContainer("open", "Monster_1"), Json("failed"));
  EXPECT_EQ(Run("RequestDailyChest"), Json("failed"));
  for (int i = 1; i <= 20; i++) {
    Json chest = UseContainer("open", "Chest of an Egg");
    EXPECT_LE(chest["Candy"].members().size(), 5u);
    EXPECT_EQ(Prefs().GetInt("Cur_GC"), i * 120);
    EXPECT_EQ(Prefs().GetInt("Cur_GS"), i * 100);
  }
  EXPECT_EQ(ParseJson(Run("ReRollSkinColor")["message"].AsText()).json.items().size(), 12u);
}

TEST_F(FacadeTest, KeepsTheSelectedTeam) {
  ASSERT_TRUE(Await(online->ClientUpdateUserData({{"SelectedTeamIndex", "2"}, {"Other", "x"}})));
  UserDataRecords data = Await(online->ClientGetUserData({})).result.Data;
  EXPECT_EQ(data["SelectedTeamIndex"].Value, "2");
  EXPECT_FALSE(data["Teams"].Value.empty());
  EXPECT_FALSE(data.contains("Other"));
}
