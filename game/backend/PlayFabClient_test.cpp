#include "game/backend/PlayFabClient.h"

#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "localworld/TestWorld.h"

namespace {
struct BadAnswer {
  const char* name;
  LocalFault fault;
  PlayFabError expected;
};
}  // namespace

TEST(PlayFabClient, EachBadAnswerEndsInItsFailure) {
  TestWorld world;
  PlayFabClient client;
  client.settings.address = world->web.address();
  client.settings.maxSeconds = 0.2;
  Json device = Json::Object({{"AndroidDeviceId", "phone"}, {"CreateAccount", true}});
  ASSERT_FALSE(Await(client.Send({"/Client/LoginWithAndroidDeviceID", Credential::None}, device)).Failed());
  constexpr int noAnswer = PlayFabError::ConnectionError, noJson = PlayFabError::JsonParseError, unknown = PlayFabError::Unknown;
  const BadAnswer cases[] = {
      {"a number nobody knows", {.status = 400, .errorCode = 99999}, {.HttpCode = 400, .Error = 99999}},
      {"an error with number 0", {.status = 400}, {.HttpCode = 400, .Error = unknown}},
      {"a gateway's page", {.status = 502, .body = "<html>"}, {.HttpCode = 502, .Error = noJson}},
      {"an empty error", {.status = 404, .body = ""}, {.HttpCode = 404, .Error = unknown}},
      {"no JSON", {.body = "<html>"}, {.HttpCode = 200, .Error = noJson}},
      {"half a JSON", {.body = "{\"data\":{"}, {.HttpCode = 200, .Error = noJson}},
      {"nothing", {.body = ""}, {.HttpCode = 200, .Error = unknown}},
      {"half an answer", {.ending = "cut"}, {.HttpCode = 0, .Error = noAnswer}},
      {"an endless answer", {.ending = "endless"}, {.HttpCode = 0, .Error = noAnswer}},
      {"silence", {.ending = "silent"}, {.HttpCode = 0, .Error = noAnswer}},
  };
  for (const BadAnswer& c : cases) {
    SCOPED_TRACE(c.name);
    world->backend.faults.Add(c.fault);
    PlayFabResult result = Await(client.Send({"/Client/GetTitleNews"}, Json::Object()));
    ASSERT_TRUE(result.Failed() && result.Error);
    EXPECT_EQ(result.Error->Error, c.expected.Error);
    EXPECT_EQ(result.Error->HttpCode, c.expected.HttpCode);
  }

  world->backend.faults.Add({.body = "{}"});
  PlayFabResult neither = Await(client.Send({"/Client/GetTitleNews"}, Json::Object()));
  EXPECT_TRUE(neither.Failed() && !neither.Error);

  client.settings.address = "http://127.0.0.1:1";
  PlayFabResult refused = Await(client.Send({"/Client/GetTitleNews"}, Json::Object()));
  EXPECT_EQ(refused.Error->Error, noAnswer);
}
