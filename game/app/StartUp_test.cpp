// Tests the way from the first scene to the menu, with everything that may go wrong.
#include "engine/base/Text.h"
#include "engine/device/Display.h"
#include "engine/render/Window.h"
#include "engine/ui/driver/SeenObjects.h"
#include "game/app/ClientTest.h"
#include "game/base/DataKeys.h"
#include "game/contracts/OnlineServiceFactory.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MainMenuManager.h"
#include "game/records/TextCodec.h"
#include "game/ui/home/HomeScreen/HomeLandscape.h"
#include "game/ui/profile/UserAccountPopup/Account.h"

namespace {
struct StartUpTest : ClientTest {
  StartUpTest() { MainMenuManager::ClearLoadingProgress(); }
  bool ReachMenu() {
    return FramesUntil([] { return MainMenuManager::DataRetrieved; });
  }
  /// Waits for an alert, and takes it away. It is empty if none has come.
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

  ASSERT_TRUE(FramesUntil([] { return !LoadingScreenManager::IsShown(); }));
  for (const char* name : {"Ground", "Trainer", "BattleButton"}) EXPECT_TRUE(client.world.Named(name)) << name << " comes late";
}

TEST_F(StartUpTest, WhoseStepTheAnswerLacksIsNoBeginner) {
  ExpectLog("TutorialStep -  could not be parsed");
  localWorld->backend.faults.Add(
      {.call = "GetPlayerCombinedInfo", .change = [](auto&, std::string body) { return Replace(body, "\"DONE\"", "\"\""); }});
  Start();
  ASSERT_TRUE(ReachMenu());
  EXPECT_TRUE(ProjectContext::Instance().injector().Get<UserData>()->HasFinishedTheTutorial());
}

TEST_F(StartUpTest, TheLoadingScreenStaysWhenItIsShownAgainAtOnce) {
  client.world.Instantiate(Assets().Now<TemplateData>("LoadingScreen"));
  LoadingScreenManager::Instance().Hide();
  LoadingScreenManager::Instance().Show().Forget();
  ASSERT_TRUE(FramesUntil([] { return LoadingScreenManager::IsShown(); }));
  for (int i = 0; i < 5; i++) client.world.Frame(0.1);
  EXPECT_TRUE(LoadingScreenManager::IsShown());
}

TEST_F(StartUpTest, WhoeverWaitsLongMayBeginAnew) {
  ExpectLog("");  // without its data, the start gives up in the end
  localWorld->backend.faults.Add({.call = "GetPlayerCombinedInfo", .times = 0, .status = 503, .retryAfterSeconds = 25});
  Start();
  auto isOffered = [] { return !SeenObjects("LoadingScreen/Retry").empty(); };
  EXPECT_FALSE(FramesUntil(isOffered, 80, 0.3));
  ASSERT_TRUE(FramesUntil(isOffered, 3000, 0.3));
  ASSERT_TRUE(FramesUntil([] { return !WaitingAlerts().empty(); }, 3000, 0.3));
  client.world.Frame(0.1);
  EXPECT_FALSE(isOffered()) << "the game has given up, and the alert says so";
  std::exchange(WaitingAlerts(), {})[0].answer.Set(0);
  EXPECT_FALSE(FramesUntil(isOffered, 80, 0.3));
  ASSERT_TRUE(FramesUntil(isOffered, 3000, 0.3));
  localWorld->backend.faults.Clear();
  Vec2 place = SeenObjects("LoadingScreen/Retry")[0].pixels.center();
  client.input.Press(place);
  client.world.Frame(0.1);
  client.input.Release(place);
  EXPECT_TRUE(ReachMenu());
}

TEST_F(StartUpTest, AStartThatFailsAtOnceGivesOneAlert) {
  ExpectLog("ERROR_GameManagerState: OnEnter");
  Start();
  ASSERT_TRUE(Reach(GameStateTag::INIT));  // it still loads the texts
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::SOCIAL_UNKNOWN);
  while (machine().CurrentStateTag() != GameStateTag::ERROR) client.world.Frame(0);
  FramesUntil([] { return false; }, 40);
  EXPECT_EQ(machine().CurrentStateTag(), GameStateTag::ERROR);
  EXPECT_EQ(WaitingAlerts().size(), 1u);
}

TEST_F(StartUpTest, AMenuThatComesSoonerNeverShowsThePlaceOfLastTime) {
  Window window{{.width = 64, .height = 64, .headless = true}};
  Template place = HomeLandscape::PrepareLastPlace();
  for (Object* root : client.world.SceneRoots()) client.world.Destroy(root);  // the menu's scene does the same
  ASSERT_TRUE(FramesUntil([&] { return bool(place); }));
  for (int i = 0; i < 20; i++) {
    client.world.Frame(0.1);
    ASSERT_FALSE(client.world.Named("Rehearsal"));
  }
}

TEST_F(StartUpTest, AtTheLowestQualityThePlaceIsAStillPictureWhileTheCameraRests) {
  Window window{{.width = 64, .height = 36, .headless = true}};
  Display().quality = 0;
  Start();
  ASSERT_TRUE(ReachMenu());
  auto isStill = [this] { return bool(client.world.Named("Still")); };
  EXPECT_TRUE(FramesUntil(isStill));
  client.canvases.SetScreen({2400, 1080});
  EXPECT_TRUE(FramesUntil([&] { return !isStill(); }));
  EXPECT_TRUE(FramesUntil(isStill));
  Display().quality = 2;
}

TEST_F(StartUpTest, TeamsThatCouldNotBeSentAreSentWithTheNextMenu) {
  Start();
  ASSERT_TRUE(ReachMenu());
  Ref<UserData> player = ProjectContext::Instance().injector().Get<UserData>();
  LocalPlayer& stored = *localWorld->backend.players.Find(player->PlayerId);
  localWorld->backend.faults.Add({.call = "UpdateUserData", .status = 400, .errorCode = 1000, .error = "InvalidParams"});
  ExpectLog("Backend request ClientUpdateUserData failed");
  ExpectLog("[PlayfabService - ClientUpdateUserData]");
  player->Teams[0]->name = "Storm";
  player->SaveTeams();
  auto logged = [](const char* part) {
    return std::ranges::any_of(LoggedLines(), [&](const std::string& line) { return line.find(part) != line.npos; });
  };
  ASSERT_TRUE(FramesUntil([&] { return logged("[PlayfabService - ClientUpdateUserData]"); }));

  GameManager::Instance()->RestartGame();
  ASSERT_TRUE(ReachMenu());
  EXPECT_EQ(player->Teams[0]->name, "Storm");
  EXPECT_EQ(player->Teams[0]->monsterEntries.size(), 5u);
  ASSERT_TRUE(FramesUntil([&] { return !player->saved.HasUnsent(); }));
  EXPECT_NE(PlainText(stored.data["Teams"].Value)->find("Storm"), std::string::npos);
}

/// The teams reach the backend after the client has fetched the player's data, but before the menu shows them.
TEST_F(StartUpTest, TeamsThatArriveDuringAStartAreNotTakenBack) {
  Start();
  ASSERT_TRUE(ReachMenu());
  Ref<UserData> player = ProjectContext::Instance().injector().Get<UserData>();
  ASSERT_TRUE(FramesUntil([&] { return !player->saved.HasUnsent(); }));
  localWorld->backend.faults.Add({.call = "UpdateUserData", .delay = 3});
  localWorld->backend.faults.Add({.call = "clientCheckVersion", .delay = 6});
  player->Teams[0]->name = "Storm";
  player->SaveTeams();
  GameManager::Instance()->RestartGame();
  ASSERT_TRUE(FramesUntil([&] { return !player->saved.HasUnsent(); }));
  EXPECT_FALSE(MainMenuManager::DataRetrieved);
  ASSERT_TRUE(ReachMenu());
  EXPECT_EQ(player->Teams[0]->name, "Storm");
}

TEST_F(StartUpTest, WhatIsBoughtDuringAStartShows) {
  Start();
  ASSERT_TRUE(ReachMenu());
  Ref<UserData> player = ProjectContext::Instance().injector().Get<UserData>();
  LocalPlayer& stored = *localWorld->backend.players.Find(player->PlayerId);
  stored.currencies["GS"] = 1000;
  localWorld->backend.faults.Add({.call = "clientCheckVersion", .delay = 3});
  GameManager::Instance()->RestartGame();
  ASSERT_TRUE(Reach(GameStateTag::SYSTEM_AVAILABILITY_CHECK));
  OnlineServiceHelper::Instance()->ExecuteScript("PurchaseSkin", Json::Object({{"itemId", "MonsterSkin_dusk"}})).Forget();
  ASSERT_TRUE(ReachMenu());
  EXPECT_LT(stored.currencies["GS"], 1000);
  EXPECT_TRUE(FramesUntil([&] { return player->Gems() == stored.currencies["GS"] && !player->MonsterSkins.empty(); }, 100));
}

TEST_F(StartUpTest, WhatWasBoughtBeforeAStartAndComesAfterItShows) {
  Start();
  ASSERT_TRUE(ReachMenu());
  Ref<UserData> player = ProjectContext::Instance().injector().Get<UserData>();
  LocalPlayer& stored = *localWorld->backend.players.Find(player->PlayerId);
  stored.currencies["GS"] = 1000;
  localWorld->backend.faults.Add({.call = "ExecuteCloudScript", .delay = 20});
  OnlineServiceHelper::Instance()->ExecuteScript("PurchaseSkin", Json::Object({{"itemId", "MonsterSkin_dusk"}})).Forget();
  GameManager::Instance()->RestartGame();
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachMenu());
  EXPECT_EQ(player->Gems(), 1000);
  EXPECT_TRUE(FramesUntil([&] { return player->Gems() < 1000 && !player->MonsterSkins.empty(); }));
}

TEST_F(StartUpTest, WhatTheProgramsEndKeptFromTheBackendIsSentLaterUnlessItHasNewer) {
  Start();
  ASSERT_TRUE(ReachMenu());
  auto user = [] { return ProjectContext::Instance().injector().Get<UserData>(); };
  auto isSent = [&] { return !user()->saved.HasUnsent(); };
  ASSERT_TRUE(FramesUntil(isSent));
  LocalPlayer& stored = *localWorld->backend.players.Find(user()->PlayerId);
  auto teams = [&] { return *PlainText(stored.data["Teams"].Value); };
  auto selectedOutfit = [&] { return stored.data[FEMALE_SELECTED_OUTFIT_KEY].Value; };
  for (const char* line : {"Backend request ClientUpdateUserData failed", "[PlayfabService - ClientUpdateUserData]"})
    ExpectLog(line);
  for (bool hasNewer : {false, true}) {
    SCOPED_TRACE(hasNewer);
    auto before = stored.data;
    localWorld->backend.faults.Add({.call = "UpdateUserData", .status = 400, .errorCode = 1000, .error = "InvalidParams"});
    user()->Teams[0]->name = hasNewer ? "Calm" : "Storm";
    user()->SaveTeams();
    OutfitConfig outfits = user()->CharacterConfig.FemaleOutfitConfig;
    outfits.SetSelectedOutfitIndex(hasNewer ? 1 : 2);
    user()->SaveOutfitConfig(Gender::FEMALE, outfits);
    FramesUntil([] { return false; }, 20);
    for (const char* key : {PlayfabKeys::TEAMS, FEMALE_SELECTED_OUTFIT_KEY})
      EXPECT_EQ(stored.data[key].Value, before[key].Value) << key;
    Quit();
    if (hasNewer) {  // another device has changed the same
      std::string text = teams();
      stored.data["Teams"].Value = text.replace(text.find("Storm"), 5, "Other");
      stored.data[FEMALE_SELECTED_OUTFIT_KEY].Value = "0";
    }
    FindLocalWorld();
    Start();
    ASSERT_TRUE(ReachMenu());
    ASSERT_TRUE(FramesUntil(isSent));
    EXPECT_EQ(user()->Teams[0]->name, hasNewer ? "Other" : "Storm");
    EXPECT_NE(teams().find(hasNewer ? "Other" : "Storm"), std::string::npos);
    EXPECT_EQ(selectedOutfit(), hasNewer ? "0" : "2");
  }
}

/// This must also hold between a login with an e-mail address and the new start.
TEST_F(StartUpTest, WhatOneAccountHasChangedWaitsForItAndReachesNoOther) {
  auto user = [] { return ProjectContext::Instance().injector().Get<UserData>(); };
  auto account = [this] { return client.world.First<SceneContext>()->injector().Get<IAccount>(); };
  auto reachAnother = [&](const std::string& former) {
    return FramesUntil([&] { return user()->PlayerId != former && MainMenuManager::DataRetrieved; });
  };
  auto storedFor = [&](const std::string& id) { return *PlainText(localWorld->backend.players.Find(id)->data["Teams"].Value); };
  auto registerAs = [&](const char* address) {
    Task<OnlineOutcome> saving = account()->Register(address, "secret7");
    EXPECT_TRUE(FramesUntil([&] { return saving.Done() && !user()->saved.HasUnsent(); }));
    return user()->PlayerId;
  };
  Start();
  ASSERT_TRUE(ReachMenu());
  std::string ben = registerAs("ben@example.com"), bens = storedFor(ben);
  account()->LogOut();
  ASSERT_TRUE(reachAnother(ben));
  std::string ann = registerAs("ann@example.com");
  localWorld->backend.faults.Add({.call = "LinkAndroidDeviceID", .delay = 3});
  account()->LogIn("ben@example.com", "secret7").Forget();
  FramesUntil([] { return false; }, 10);
  ASSERT_EQ(user()->PlayerId, ann);
  user()->Teams[0]->name = "Storm";
  user()->SaveTeams();
  ASSERT_TRUE(reachAnother(ann));
  EXPECT_EQ(user()->PlayerId, ben);
  EXPECT_NE(user()->Teams[0]->name, "Storm");
  FramesUntil([] { return false; }, 150);
  EXPECT_EQ(storedFor(ben), bens);

  account()->LogIn("ann@example.com", "secret7").Forget();
  ASSERT_TRUE(reachAnother(ben));
  EXPECT_EQ(user()->Teams[0]->name, "Storm");
  ASSERT_TRUE(FramesUntil([&] { return !user()->saved.HasUnsent(); }));
  EXPECT_NE(storedFor(ann).find("Storm"), std::string::npos);
}

TEST_F(StartUpTest, ASessionThatGrewTooOldIsRenewedOnce) {
  Start();
  ASSERT_TRUE(ReachMenu());
  Ref<UserData> player = ProjectContext::Instance().injector().Get<UserData>();
  ASSERT_TRUE(FramesUntil([&] { return !player->saved.HasUnsent(); }));
  for (const char* line : {"InvalidSessionTicket", "OnDataRetrieved Error"}) ExpectLog(line);
  Clock().Advance(TimeSpan::Hours(25));
  GameManager::Instance()->RestartGame();
  EXPECT_TRUE(ReachMenu());

  localWorld->backend.faults.Add(
      {.call = "GetPlayerCombinedInfo", .times = 0, .status = 401, .errorCode = 1100, .error = "InvalidSessionTicket"});
  ExpectLog("ERROR_GameManagerState: OnEnter");
  GameManager::Instance()->RestartGame();
  EXPECT_EQ(TakeAlert().title, GetLocalizedValue("NET_ERR")) << "instead of logging in for ever";
  Clock().Reset();
}

TEST_F(StartUpTest, WhoseAccountWasDeletedBeginsAnew) {
  Start();
  ASSERT_TRUE(ReachMenu());
  Ref<UserData> player = ProjectContext::Instance().injector().Get<UserData>();
  std::string deleted = player->PlayerId;
  localWorld->backend.players.Find(deleted)->devices.clear();
  localWorld->backend.faults.Add({.call = "GetPlayerCombinedInfo", .status = 400, .errorCode = 1001, .error = "AccountNotFound"});
  for (const char* line : {"AccountNotFound", "OnDataRetrieved Error"}) ExpectLog(line);
  GameManager::Instance()->RestartGame();
  EXPECT_TRUE(FramesUntil([&] { return MainMenuManager::DataRetrieved && player->PlayerId != deleted; }));
}

TEST_F(StartUpTest, AnAccountThatCannotBeUnlinkedIsNotAskedForAgain) {
  Start();
  ASSERT_TRUE(ReachMenu());
  LocalPlayer& stored = *localWorld->backend.players.Find(ProjectContext::Instance().injector().Get<UserData>()->PlayerId);
  stored.SetReadOnlyData("TutorialProgress", "40");
  stored.SetReadOnlyData("TutorialStep", "CHOOSE_STARTER");
  localWorld->backend.faults.Add({.call = "UnlinkAndroidDeviceID", .status = 400, .errorCode = 1000, .error = "InvalidParams"});
  for (const char* line : {"Error Unlinking Device", "Unlink Device error", "Backend request", "ERROR_GameManagerState: OnEnter"})
    ExpectLog(line);
  GameManager::Instance()->RestartGame();
  EXPECT_EQ(TakeAlert().title, GetLocalizedValue("NET_ERR")) << "who hasn't logged out needn't hear that it didn't work";
  EXPECT_EQ(stored.devices.size(), 1u);
}

TEST_F(StartUpTest, AnOldWordAboutALogOutDoesNotEndTheNextGame) {
  for (const char* line : {"Error Unlinking Device", "Unlink Device error", "Backend request"}) ExpectLog(line);
  localWorld->backend.faults.Add({.call = "UnlinkAndroidDeviceID", .status = 400, .errorCode = 1000, .error = "InvalidParams"});
  Start();
  ASSERT_TRUE(ReachMenu());
  TheGameManager().UnlinkAccountAndRestart();
  WaitingAlert told = TakeAlert();
  GameManager::Instance()->RestartGame();  // as the alert about a lost connection does, which may lie above
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachMenu());
  told.answer.Set(0);
  EXPECT_FALSE(FramesUntil([] { return GameManager::Instance()->CurrentState() != GameStateTag::IN_MENU; }, 100));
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
       "Your data couldn't be loaded. Please try again. (code: 0 - 2)"},
      {"no network", {.call = "LoginWithAndroidDeviceID", .times = 6, .ending = "cut"}, "NET_ERR", "(code: 1 - 1)"},
      {"maintenance", {.call = "clientCheckVersion", .body = R"({"status":0})"}, "MAINTENANCE_TITLE", ""},
      {"too new",
       {.call = "clientCheckVersion", .body = R"({"status":3})"},
       "NET_ERR",
       "Something went wrong. Please try again. (code: 0 - 6)"},
      {"no matchmaker",
       {.call = "clientCheckVersion", .ending = "cut"},
       "NET_ERR",
       "The game can't reach its servers. Check your connection and try again. (code: 0 - 3)"},
  };
  for (const char* line :
       {"Backend request ClientAuthenticate failed", "Backend request GetPlayerCombinedInfo failed", "OnDataRetrieved Error",
        "checking version with matchmaker", "clientCheckVersion - ", "ERROR_GameManagerState: OnEnter"})
    ExpectLog(line);
  ExpectLog("[PlayfabService - GetPlayerCombinedInfo]");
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
    ProjectContext::Instance().injector().Get<UserData>()->ClearSessionToken();
  }
}

TEST_F(StartUpTest, ServersThatAreBeingUpdatedAreWaitedFor) {
  std::string& config = localWorld->backend.title.data["Config"];
  config = R"({"SYSTEM_STATUS": "Updating", "matchmakerIP": "127.0.0.1", "socialServerIP": "127.0.0.1", "CDN_URL": ""})";
  ExpectLog("ERROR_GameManagerState: OnEnter: SYSTEM_UPDATING_ERROR");
  Start();
  WaitingAlert alert = TakeAlert();
  EXPECT_EQ(alert.title, GetLocalizedValue("UPDATING_TITLE"));
  FramesUntil([] { return false; }, 50);  // the menu's scene has been loaded meanwhile, but must not open
  EXPECT_EQ(GameManager::Instance()->CurrentState(), GameStateTag::ERROR);
  config = Replace(config, R"("SYSTEM_STATUS": "Updating", )", "");
  alert.answer.Set(0);
  EXPECT_TRUE(ReachMenu());
}

TEST_F(StartUpTest, AnOldClientIsSentToTheStoreAndStaysOut) {
  localWorld->backend.faults.Add({.call = "clientCheckVersion", .body = R"({"status":2})"});
  for (const char* line : {"checking version with matchmaker", "ERROR_GameManagerState: OnEnter: OUTDATED_ERROR"})
    ExpectLog(line);
  Start();
  for (int visit = 0; visit < 2; visit++) {  // the alert must come again if the player returns without the new version
    WaitingAlert alert = TakeAlert();
    EXPECT_EQ(alert.title, GetLocalizedValue("UPDATE_TITLE"));
    alert.answer.Set(0);
  }
  EXPECT_FALSE(FramesUntil([] { return GameManager::Instance()->CurrentState() != GameStateTag::ERROR; }, 50));
}

TEST_F(StartUpTest, MissingContentIsToldAndLoadedAgain) {
  Assets().catalogue.Add({"BattleStageDefs", "json", "nowhere.json", {}, {}});
  for (const char* line : {"BattleStageDefs failed to load", "ERROR_GameManagerState: OnEnter: ASSETS_ERROR"}) ExpectLog(line);
  Start();
  WaitingAlert alert = TakeAlert();
  EXPECT_EQ(alert.title, GetLocalizedValue("NET_ERR"));
  AddContent();
  alert.answer.Set(0);
  EXPECT_TRUE(ReachMenu());
}

TEST_F(StartUpTest, AConnectionLostInTheMenuLeadsBackToIt) {
  Start();
  ASSERT_TRUE(ReachMenu());
  ExpectLog("ERROR_GameManagerState: OnEnter: NETWORK_ERROR");
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::MULTILOGIN);
  WaitingAlert alert = TakeAlert();
  EXPECT_TRUE(alert.text.starts_with(GetLocalizedValue("NET_ERR_MULTILOGIN"))) << alert.text;
  alert.answer.Set(0);
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachMenu());

  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::DISCONNECTED_IN_BACKGROUND);
  ASSERT_TRUE(Reach(GameStateTag::INIT)) << "without an alert";
  EXPECT_TRUE(ReachMenu());
  EXPECT_TRUE(WaitingAlerts().empty());
}
