#include "game/backend/PlayfabService.h"

#include <algorithm>
#include <filesystem>

#include "engine/base/Codec.h"
#include "engine/base/Log.h"
#include "engine/device/App.h"
#include "engine/device/Device.h"
#include "engine/device/Prefs.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/backend/BackendServices.h"
#include "game/base/GameConfig.h"
#include "game/contracts/IPhoneStore.h"
#include "game/contracts/OnlineServiceFactory.h"
#include "localworld/TestWorld.h"

namespace {
/// A client and its backend, both in this process.
struct PlayfabServiceTest : testing::Test {
  TestWorld world;
  Owned<PlayfabService> service = Start();

  Owned<PlayfabService> Start() {
    GameConfig::BACKEND_ADDRESS = world->web.address();
    Owned<PlayfabService> service = Make<PlayfabService>();
    service->Initialize();
    return service;
  }
  std::string LogIn() {
    OnlineAnswer<std::string> login = Await(service->ClientAuthenticate());
    EXPECT_TRUE(login) << login.message;
    return login.result;
  }
  void Fault(LocalFault fault) { world->backend.faults.Add(std::move(fault)); }
};

struct NewCharacter {
  std::string Name;
  ::Skin Skin;
  DESCRIBE(NewCharacter, Nothing, FIELDS(Name, Skin))
};
struct CreationAnswer {
  Json Error;
  DESCRIBE(CreationAnswer, Nothing, FIELDS(Error))
};
}  // namespace

TEST_F(PlayfabServiceTest, ADeviceKeepsItsPlayer) {
  EXPECT_FALSE(LogIn().empty());
  std::string id = service->PlayerInfo().PlayerId;
  EXPECT_EQ(id.size(), 16u);
  EXPECT_EQ(service->PlayerInfo().Email, "");
  std::string customId = service->customPlayerId();

  world.Restart();
  service = Start();
  EXPECT_EQ(service->PlayerInfo().PlayerId, "");
  LogIn();
  EXPECT_EQ(service->PlayerInfo().PlayerId, id);
  EXPECT_EQ(service->customPlayerId(), customId);
  EXPECT_EQ(Prefs().GetText("PlayerID"), customId);

  App().arguments = {"-id:abc"};
  service->Initialize();
  EXPECT_EQ(service->customPlayerId(), "abc");
  App().arguments = {"-id:"};
  service->Initialize();
  EXPECT_EQ(service->customPlayerId(), customId);
  App().arguments = {};
}

TEST_F(PlayfabServiceTest, ADeviceWhoseIdCannotBeReadGetsNoNewPlayer) {
  std::filesystem::path file = Files().data.Path("device-id"), aside = file.string() + "-aside";
  LogIn();
  std::filesystem::rename(file, aside);
  std::filesystem::create_directory(file);
  ExpectLog("This device's id can't be read");
  EXPECT_FALSE(Await(service->ClientAuthenticate()));
  std::filesystem::remove(file);
  std::filesystem::rename(aside, file);
  EXPECT_EQ(world->backend.players.All().size(), 1u);
}

TEST_F(PlayfabServiceTest, AnOldSessionIsRenewedForItsPlayerAlone) {
  LogIn();
  Clock().Advance(TimeSpan::Hours(25));
  ExpectLog("InvalidSessionTicket");
  EXPECT_TRUE(Await(service->GetTitleNews()));
  Clock().Advance(TimeSpan::Hours(25));
  SetDeviceId("somebody else's");
  ExpectLog("Backend request RenewSession failed");
  EXPECT_TRUE(IsSessionRefused(Await(service->GetTitleNews()).error));
  LogIn();
  EXPECT_TRUE(Await(service->GetTitleNews()));
  Clock().Reset();
}

TEST_F(PlayfabServiceTest, CombinedInfoHoldsWhatWasAskedFor) {
  LogIn();
  Await(service->ClientUpdateUserData({{"Teams", "[]"}}));
  GetPlayerCombinedInfoRequestParams parameters;
  parameters.GetTitleData = true;
  parameters.TitleDataKeys = {"Config", "Manifest", "nothing"};
  auto titleOnly = Await(service->GetPlayerCombinedInfo(service->PlayerInfo().PlayerId, parameters));
  ASSERT_TRUE(titleOnly);
  EXPECT_EQ(titleOnly.result.TitleData.size(), 2u);
  EXPECT_FALSE(titleOnly.result.AccountInfo || titleOnly.result.PlayerStatistics || titleOnly.result.PlayerProfile ||
               titleOnly.result.UserData || titleOnly.result.UserInventory || titleOnly.result.UserVirtualCurrency);

  parameters = {.GetPlayerProfile = true, .GetPlayerStatistics = true, .GetUserAccountInfo = true};
  parameters.GetUserData = parameters.GetUserReadOnlyData = true;
  parameters.GetUserInventory = parameters.GetUserVirtualCurrency = true;
  parameters.ProfileConstraints = {.ShowCreated = true};
  auto all = Await(service->GetPlayerCombinedInfo(service->PlayerInfo().PlayerId, parameters));
  ASSERT_TRUE(all);
  EXPECT_EQ(all.result.AccountInfo->PlayerId, service->PlayerInfo().PlayerId);
  EXPECT_EQ(all.result.UserData->at("Teams").Value, "[]");
  EXPECT_EQ(all.result.UserReadOnlyData->at("TutorialStep").Value, "DONE");
  EXPECT_EQ(all.result.UserVirtualCurrency->at("GC"), 1000);
  EXPECT_TRUE(all.result.PlayerProfile->Created);
}

TEST_F(PlayfabServiceTest, EveryOtherCallFindsItsAnswer) {
  EXPECT_EQ(Await(service->ClientUpdateProfileLanguage("en")).message,
            "ClientUpdateProfileLanguage - player not yet authenticated");
  EXPECT_EQ(Await(service->ClientUpdateAvatarUrl("")).message, "ClientUpdateAvatarUrl - empty avatar url");
  LogIn();
  EXPECT_TRUE(Await(service->ClientUpdateProfileLanguage("en")));
  EXPECT_TRUE(Await(service->ClientUpdateAvatarUrl("https://pictures.example/1.png")));
  EXPECT_TRUE(Await(service->WritePlayerEvent("player_opened_chest", Json::Object({{"Chest", 1}}))));
  EXPECT_EQ(Await(service->GetTitleNews()).result.at(0).NewsId, "welcome");
  EXPECT_EQ(Await(service->GetTitleData({"CatalogManifest"})).result.size(), 1u);
  EXPECT_EQ(Await(service->ClientGetPlayerStatistics({"Fame", "none"})).result.at(0).Name, "Fame");
  EXPECT_EQ(Await(service->ClientGetUserData({"none"})).result.Data.size(), 0u);
  auto catalog = Await(service->GetItemCatalog("Test_2"));
  EXPECT_TRUE(std::ranges::any_of(catalog.result.Items, [](auto& item) { return item.GetBundledCurrency("GS") == 100; }));

  world->backend.players.Find(service->PlayerInfo().PlayerId)->statistics["Fame"] = 9999;
  auto board = Await(service->GetLeaderboard("Fame", 0, 100));
  EXPECT_EQ(board.result.at(0).PlayerId, service->PlayerInfo().PlayerId);
  EXPECT_EQ(board.result.at(0).AvatarURL, "https://pictures.example/1.png");
  EXPECT_EQ(Await(service->GetPersonalLeaderboard("Fame", 10)).result.at(0).AvatarURL, "");
  EXPECT_EQ(Await(service->GetFriendLeaderboard("Fame", 10)).result.size(), 1u);
  EXPECT_EQ(Await(service->RegisterUser("bob", "password", "Bob")).result.DisplayName, "bob");
}

TEST_F(PlayfabServiceTest, FunctionsMayReturnTheirJsonAsAText) {
  LogIn();
  Fault({.call = "ExecuteCloudScript", .body = R"({"data":{"FunctionResult":"{\"success\":true}"}})"});
  EXPECT_EQ(Await(service->ExecuteScript("UseContainer", {})).result["success"], Json(true));
  Fault({.call = "ExecuteCloudScript", .body = R"({"data":{"FunctionResult":"{text"}})"});
  EXPECT_EQ(Await(service->ExecuteScript("UseContainer", {})).result, Json("{text"));
}

TEST_F(PlayfabServiceTest, NoErrorTextRepeatsTheSession) {
  std::string session = LogIn();
  ExpectLog("GetTitleNews");
  Fault({.call = "GetTitleNews", .status = 400, .errorCode = 1000, .errorMessage = "bad ticket " + session});
  Await(service->GetTitleNews());
  for (const std::string& line : LoggedLines()) EXPECT_EQ(line.find(session), line.npos);
}

TEST_F(PlayfabServiceTest, ALoginThatLacksSomethingFails) {
  ExpectLog("doesn't say who has logged in");
  for (std::string part : {R"("PlayFabId")", R"("EntityToken":")"}) {
    Fault({.change = [part](auto&, std::string body) { return body.replace(body.find(part) + 1, 1, "x"); }});
    EXPECT_FALSE(Await(service->ClientAuthenticate())) << part;
  }
  LogIn();
}

TEST_F(PlayfabServiceTest, CallsEndWithTheService) {
  Fault({.ending = "silent"});
  Task<OnlineAnswer<std::string>> login = service->ClientAuthenticate();
  service.Reset();
  EXPECT_TRUE(login.Done());
  EXPECT_THROW(login.Get(), Ended);
}

TEST_F(PlayfabServiceTest, TheFactoryMakesEachServiceOnce) {
  OfferBackendServices();
  Ref<IOnlineService> chosen = OnlineServiceHelper::Instance();
  EXPECT_EQ(OnlineServiceHelper::Instance(), chosen);
  OnlineServiceHelper::Destroy();
  EXPECT_EQ(OnlineServiceHelper::Instance(), chosen);
  EXPECT_THROW(OnlineServiceFactory::Get().GetService("TEST_SERVICE"), std::invalid_argument);
  OnlineServiceFactory::Get().Reset();
  EXPECT_FALSE(chosen);
}

TEST_F(PlayfabServiceTest, ScriptsAndTypedFunctions) {
  LogIn();
  LocalPlayer& player = *world->backend.players.Find(service->PlayerInfo().PlayerId);
  player.inventory.clear();
  player.SetReadOnlyData("TutorialStep", "CHOOSE_STARTER");
  auto starter = Await(service->ExecuteScript("RequestStarter", Json::Object({{"StarterMonsterIndex", 2}})));
  ASSERT_TRUE(starter);
  EXPECT_EQ(starter.result["monsterData"]["ItemId"], Json("Monster_7"));
  NewCharacter ada{"Ada", world->backend.title.trainers.defaults.Skin_Female};
  auto created = Await(service->ExecuteFunction<CreationAnswer>("CreateCharacter", ada));
  EXPECT_TRUE(created.Error.IsNull());
  EXPECT_NE(player.ReadOnlyData("Skin").find(R"("gender":"FEMALE")"), std::string::npos) << "functions read names, not numbers";
  EXPECT_EQ(Await(service->ClientGetUserAccountInfo("ada")).result->PlayerId, service->PlayerInfo().PlayerId);
  ExpectLog("Code: AccountNotFound");
  auto nobody = Await(service->ClientGetUserAccountInfo("nobody"));
  EXPECT_TRUE(nobody && !nobody.result);
  Fault({.call = "GetAccountInfo", .body = R"({"data":{}})"});
  EXPECT_FALSE(Await(service->ClientGetUserAccountInfo("ada"))) << "whose name it is isn't known";

  EXPECT_FALSE(Await(service->ExecuteScript("Unknown", {})));
  EXPECT_THROW(Await(service->ExecuteFunction<Json>("Unknown", Json())), OnlineServiceException);
  Fault({.call = "ExecuteFunction", .body = R"({"code":200,"data":{}})"});
  EXPECT_THROW(Await(service->ExecuteFunction<Json>("CreateCharacter", Json())), OnlineServiceException);
  Fault({.call = "ExecuteFunction", .status = 503, .errorCode = 1123, .error = "ServiceUnavailable"});
  EXPECT_THROW(Await(service->ExecuteFunction<Json>("CreateCharacter", Json())), OnlineServiceException);  // sent once …
  Fault({.call = "ExecuteFunction", .status = 503, .errorCode = 1123, .error = "ServiceUnavailable"});
  ExpectLog("Backend request GetShop");
  Json claimed = Json::Object({{"ShopId", "FashionShop"}, {"Claim", "a"}});
  EXPECT_TRUE(Await(service->RunFunction("GetShop", claimed)));  // … and with a claim repeated
}

TEST_F(PlayfabServiceTest, AReceiptCountsOnceThoughTheAnswerToItWasLost) {
  LogIn();
  ValidateGooglePlayPurchaseRequest request;
  request.ReceiptJson = R"({"productId":"bundle_9"})";
  request.Signature = SealOfOrder(request.ReceiptJson);
  Fault({.call = "ValidateGooglePlayPurchase", .ending = "cut"});
  ExpectLog("(1/5)Backend request ValidateGooglePlayPurchase failed");
  ExpectLog("Code: ReceiptAlreadyUsed");
  EXPECT_TRUE(IsReceiptUsed(Await(service->ValidateGooglePlayPurchase(request)).error));
  EXPECT_EQ(Await(service->ClientGetUserInventory("")).result.Currencies.at("GS"), 150);
}

TEST_F(PlayfabServiceTest, ARepeatedCallStaysWithItsPlayer) {
  SetDeviceId("ada's");
  LogIn();
  Await(service->AddUsernamePassword("ada", "ada@mail.example", "password"));
  std::string ada = service->PlayerInfo().PlayerId;
  SetDeviceId("phone");
  LogIn();
  Fault({.call = "UpdateUserData", .status = 503});
  ExpectLog("(1/5)Backend request ClientUpdateUserData failed");
  ExpectLog("succeeded after 1 retries");
  Task<OnlineOutcome> update = service->ClientUpdateUserData({{"Teams", "the phone's"}});
  Task<OnlineOutcome> login = service->LoginWithEmail("ada@mail.example", "password");
  MainLoop::Get().RunUntil([&] { return login.Done(); }, 30);
  EXPECT_TRUE(Await(update));
  EXPECT_TRUE(IsSessionRefused(Await(service->ClientUpdateUserData({{"Teams", "the phone's next"}})).error))
      << "or a start in this moment wouldn't log in anew";
  EXPECT_FALSE(Await(service->ExecuteScript("PurchaseSkin", Json::Object({{"itemId", "MonsterSkin_dusk"}}))));
  EXPECT_TRUE(world->backend.players.Find(ada)->data.empty());
  std::string phones = service->PlayerInfo().PlayerId;
  EXPECT_EQ(world->backend.players.Find(phones)->data.at("Teams").Value, "the phone's");

  LogIn();  // its session ends while Ada takes the phone over
  Fault({.call = "UpdateUserData", .delay = 1, .status = 401, .errorCode = 1100, .error = "InvalidSessionTicket"});
  ExpectLog("InvalidSessionTicket");
  update = service->ClientUpdateUserData({{"Teams", "the phone's last"}});
  Await(service->LoginWithEmail("ada@mail.example", "password"));
  Await(service->LinkDeviceID("phone", "phone"));
  LogIn();
  EXPECT_EQ(service->PlayerInfo().PlayerId, ada);
  EXPECT_FALSE(Await(update));
  EXPECT_TRUE(world->backend.players.Find(ada)->data.empty());
}

TEST_F(PlayfabServiceTest, NoRepeatedCallTakesAPhoneFromWhoPlaysOnItAgain) {
  SetDeviceId("ada's");
  LogIn();
  Await(service->AddUsernamePassword("ada", "ada@mail.example", "password"));
  SetDeviceId("phone");
  LogIn();
  std::string phones = service->PlayerInfo().PlayerId;
  Await(service->LoginWithEmail("ada@mail.example", "password"));
  Fault({.call = "LinkAndroidDeviceID", .status = 503});
  ExpectLog("Backend request LinkDeviceID failed");
  ExpectLog("Error linking Device");
  Task<OnlineOutcome> linking = service->LinkDeviceID("phone", "phone");
  Task<OnlineAnswer<std::string>> login = service->ClientAuthenticate();  // the game begins anew before the repetition
  MainLoop::Get().RunUntil([&] { return login.Done(); }, 30);
  EXPECT_FALSE(Await(linking));
  LogIn();
  EXPECT_EQ(service->PlayerInfo().PlayerId, phones);
}

TEST_F(PlayfabServiceTest, AnAccountChangesOnceThoughTheAnswerWasLost) {
  LogIn();
  SetDeviceId("phone");
  ExpectLog("(1/5)Backend request");
  ExpectLog("Code: AccountAlreadyLinked");
  ExpectLog("Code: InvalidEmailOrPassword");
  ExpectLog("Code: DeviceNotLinked");
  Fault({.call = "AddUsernamePassword", .ending = "cut"});
  EXPECT_TRUE(Await(service->AddUsernamePassword("ada", "ada@mail.example", "password")));
  EXPECT_EQ(Await(service->AddUsernamePassword("ada", "ada@mail.example", "password")).error,
            OnlineServiceErrorCode::AccountAlreadyLinked);
  Await(service->LinkDeviceID("phone", "phone"));
  Fault({.call = "UnlinkAndroidDeviceID", .ending = "cut"});
  EXPECT_TRUE(Await(service->UnlinkDeviceID("phone")));
  EXPECT_FALSE(Await(service->UnlinkDeviceID("phone")));
  EXPECT_EQ(Await(service->LoginWithEmail("ada@mail.example", "wrong")).error, OnlineServiceErrorCode::InvalidEmailOrPassword);
}

TEST_F(PlayfabServiceTest, NoSecretReachesAnyLog) {
  std::string order = R"({"productId":"bundle_9","orderId":"order-secret"})";
  std::string signature = SealOfOrder(order);
  std::string everything;
  int sink = AddLogSink([&](const LogLine& line) {
    everything += line.text;
    if (line.properties)
      for (auto& [name, value] : *line.properties) everything += "\n" + name + "=" + value;
    everything += "\n";
  });
  for (const char* line : {"Backend request", "Response HTTP", "Error linking Device"}) ExpectLog(line);
  GameConfig::ENABLE_PLAYFAB_HTTP_LOGS = 1;
  SetDeviceId("device-secret");
  service->Initialize();
  std::vector<std::string> secrets = {
      "device-secret", "ada@secret.example", "password-secret", "google-secret", "order-secret", signature, LogIn()};
  Await(service->AddUsernamePassword("ada", "ada@secret.example", "password-secret"));
  Await(service->LoginWithEmail("ada@secret.example", "password-secret"));
  Await(service->SendAccountRecoveryEmail("ada@secret.example"));
  Await(service->LinkGooglePlayAccount("google-secret"));
  Await(service->ValidateGooglePlayPurchase({"EUR", 99, order, signature}));
  Await(service->LinkDeviceID("phone", "device-secret"));
  Await(service->ExecuteScript("RequestStarter", Json::Object({{"StarterMonsterIndex", 0}})));

  Fault({.call = "LinkAndroidDeviceID", .status = 400, .errorCode = 1, .errorMessage = "device-secret is not welcome"});
  Await(service->LinkDeviceID("phone", "device-secret"));
  Fault({.call = "LoginWithEmailAddress", .status = 400, .errorCode = 1142, .errorMessage = "not ada@secret.example"});
  Await(service->LoginWithEmail("ada@secret.example", "password-secret"));
  Await(service->UnlinkDeviceID("device-secret"));
  secrets.push_back(LogIn());

  GameConfig::ENABLE_PLAYFAB_HTTP_LOGS = 0;
  RemoveLogSink(sink);
  EXPECT_NE(everything.find("\"SessionTicket\":\"*******\""), std::string::npos);
  for (const std::string& secret : secrets) EXPECT_EQ(everything.find(secret), std::string::npos) << secret;
  EXPECT_EQ(everything.find(secrets.back().substr(17)), std::string::npos) << "a part of the ticket";
}
