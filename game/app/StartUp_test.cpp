// The road from the first scene to the menu, and every way off it.
#include "game/app/ClientTest.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MainMenuManager.h"

namespace {
struct StartUpTest : ClientTest {
  StartUpTest() { MainMenuManager::ClearLoadingProgress(); }
  bool ReachMenu() {
    return FramesUntil([] { return MainMenuManager::DataRetrieved; });
  }
  /// The alert that shows, or an empty one after a while.
  WaitingAlert TakeAlert() {
    if (!FramesUntil([] { return !WaitingAlerts().empty(); })) return {};
    WaitingAlert alert = WaitingAlerts().front();
    WaitingAlerts().erase(WaitingAlerts().begin());
    return alert;
  }
};
}  // namespace

TEST_F(StartUpTest, LeadsToTheMenuWithThePlayersData) {
  Start();
  ASSERT_TRUE(ReachMenu());
  Ref<UserData> player = ProjectContext::Instance().injector().Get<UserData>();
  EXPECT_FALSE(player->PlayerId.empty());
  EXPECT_EQ(player->Teams.size(), size_t(UserData::MAX_TEAMS));
  EXPECT_EQ(GameManager::Instance()->LoadingProgress(), 1);
  EXPECT_TRUE(MainMenuManager::Instance().BackgroundImage());
}

TEST_F(StartUpTest, EveryFailureTellsItsReasonAndARetryHelps) {
  struct Case {
    const char* name;
    LocalFault fault;
    const char* title;
    const char* text;
  } cases[] = {
      {"login refused",
       {.call = "LoginWithAndroidDeviceID", .status = 403, .errorCode = 1002, .error = "AccountBanned"},
       "NET_ERR",
       "(code: 1 - 1)"},
      {"no data",
       {.call = "GetPlayerCombinedInfo", .status = 400, .errorCode = 1000, .error = "InvalidParams"},
       "NET_ERR",
       "(code: 0 - 2)"},
      {"maintenance", {.call = "clientCheckVersion", .body = R"({"status":0})"}, "MAINTENANCE_TITLE", ""},
      {"too new", {.call = "clientCheckVersion", .body = R"({"status":3})"}, "NET_ERR", "(code: 0 - 6)"},
      {"no matchmaker", {.call = "clientCheckVersion", .ending = "cut"}, "NET_ERR", "(code: 0 - 3)"},
  };
  for (const char* line :
       {"Backend request ClientAuthenticate failed", "Backend request GetPlayerCombinedInfo failed", "OnDataRetrieved Error",
        "checking version with matchmaker", "clientCheckVersion - ", "ERROR_GameManagerState: OnEnter"})
    ExpectLog(line);
  for (Case& c : cases) {
    SCOPED_TRACE(c.name);
    localWorld->backend.faults.Add(c.fault);
    Ref<ClientStateMachine> old = GameManager::Instance() ? &machine() : nullptr;
    if (old)
      GameManager::Instance()->RestartGame();
    else
      Start();
    WaitingAlert alert = TakeAlert();
    EXPECT_EQ(alert.title, GetLocalizedValue(c.title));
    EXPECT_NE(alert.text.find(c.text), std::string::npos) << alert.text;
    alert.answer.Set(0);
    ASSERT_TRUE(ReachMenu());
    MainMenuManager::ClearLoadingProgress();
    ProjectContext::Instance().injector().Get<UserData>()->ClearSessionToken();
  }
}
